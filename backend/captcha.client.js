// Plays the captcha vendor's script in the app's captcha page. The scene id chooses what people see:
// "unseen" passes without a challenge, "silent" never shows one, any other draws a box with three answers.
(() => {
  const backend = new URL(document.currentScript.src).origin;

  window.initAliyunCaptcha = (options) => {
    document.querySelector(options.button).addEventListener('click', () => {
      if (options.SceneId === 'silent') return;
      if (options.SceneId === 'unseen') void pass(options);
      else show(options);
    });
    options.getInstance({});
  };

  async function pass(options) {
    try {
      const answer = await fetch(`${backend}/captcha/tickets`, { method: 'POST' });
      options.success((await answer.json()).data.ticket);
    } catch (error) {
      options.onError({ msg: String(error) });
    }
  }

  function show(options) {
    const box = document.createElement('div');
    box.setAttribute('role', 'dialog');
    box.setAttribute('aria-label', 'Captcha');
    box.style.cssText =
      'position:fixed;inset:0;margin:auto;width:260px;height:fit-content;padding:20px;border-radius:12px;' +
      'display:grid;gap:12px;font:16px system-ui;background:#fff;box-shadow:0 8px 40px #0004';
    box.append('Are you a person?');
    const choices = {
      Pass: () => (box.remove(), pass(options)),
      'Fail once': () => options.fail({ verifyCode: 'F001' }),
      Close: () => (box.remove(), options.onClose()),
    };
    for (const [label, choose] of Object.entries(choices)) {
      const button = document.createElement('button');
      button.textContent = label;
      button.style.cssText = 'font:inherit;padding:10px';
      button.onclick = choose;
      box.append(button);
    }
    document.body.append(box);
  }
})();
