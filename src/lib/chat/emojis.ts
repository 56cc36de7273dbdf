/** In the order of the panel. One face stands in it twice, so an emoji is no key. */
export const CHAT_EMOJIS: readonly string[] = [
  '😀 😃 😄 😁 😆 😅 😂 🤣 😊 😇 🙂 😉 😌 😍 🥰 😘 😋 😎 🤩 🥳',
  '😏 😢 😭 😤 😡 🥺 😴 😪 🤔 🤗 🤭 😬 😳 😱 😅 😶 🙄 😜 😝 🤪',
  '👍 👎 👏 🙏 🤝 ✌️ 🤞 👌 💪 🫡 👋 🤙 🖐️ ✊ 👊 🫶',
  '❤️ 🧡 💛 💚 💙 💜 🖤 💔 💯 🔥 ✨ ⭐ 🎉 🎊 💥 👀',
  '🎾 🏸 ⚽ 🏀 🏐 🏓 ⚾ 🏆 🥇 🥈 🥉 🏃 🚴 🏊 ⛹️ 🤸',
].flatMap((line) => line.split(' '));
