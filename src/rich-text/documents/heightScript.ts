/**
 * Runs inside a document that is shown as high as its content, and posts that height whenever it changes: texts reflow
 * when fonts and pictures come in. Where nothing tells of changes, it looks from time to time until all is quiet.
 */
export const HEIGHT_SCRIPT = `(function () {
  var POST_THROTTLE_MS = 120;
  var POLL_INTERVAL_MS = 1200;
  var STABLE_POLL_LIMIT = 8;
  var postedHeight = 0, postedAt = 0, framePending = false, throttle = 0, polling = 0, stablePolls = 0;

  function heightNow() {
    var body = document.body, root = document.documentElement;
    if (!body || !root) return 0;
    return Math.max(body.scrollHeight, body.offsetHeight, root.clientHeight, root.scrollHeight, root.offsetHeight);
  }
  function measure(isPoll) {
    var height = heightNow();
    if (height === 0) return;
    if (Math.abs(height - postedHeight) < 1) {
      if (isPoll && ++stablePolls >= STABLE_POLL_LIMIT) stopPolling();
      return;
    }
    postedHeight = height;
    postedAt = Date.now();
    stablePolls = 0;
    window.ReactNativeWebView.postMessage(String(Math.ceil(height)));
  }
  function measureInFrame() {
    if (framePending) return;
    framePending = true;
    var run = function () { framePending = false; measure(false); };
    if (window.requestAnimationFrame) requestAnimationFrame(run);
    else setTimeout(run, 0);
  }
  function schedule() {
    if (throttle) return;
    var wait = POST_THROTTLE_MS - (Date.now() - postedAt);
    if (wait <= 0) measureInFrame();
    else throttle = setTimeout(function () { throttle = 0; measure(false); }, wait);
  }
  function poll() {
    if (!polling) polling = setInterval(function () { measure(true); }, POLL_INTERVAL_MS);
  }
  function stopPolling() { clearInterval(polling); polling = 0; }
  function changed() { schedule(); poll(); }

  function start() {
    changed();
    try {
      var sizes = new ResizeObserver(schedule);
      sizes.observe(document.documentElement);
      sizes.observe(document.body);
    } catch (error) {}
    try {
      new MutationObserver(changed).observe(document.documentElement, {
        childList: true, subtree: true, attributes: true, characterData: true
      });
    } catch (error) {}
  }
  window.addEventListener('load', function () {
    changed();
    [80, 250, 500, 1000].forEach(function (wait) { setTimeout(schedule, wait); });
  });
  document.addEventListener('load', changed, true);
  if (document.body) start();
  else document.addEventListener('DOMContentLoaded', start);
})();`;
