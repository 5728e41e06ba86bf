/*
 * Lets the player set the rune level and reach the lists of blocked players and words. Changes of
 * the slider go into Setting.user at once and are saved when the window closes.
 */
using runtime.chat;
using runtime.common;

/// <summary>What of the chat the player wants to read.</summary>
public sealed class WindowChatSetting : WindowBase
{
    const int longestWord = 20;

    [Part] Slider runeSlider;
    [Part] Text runeLabel;
    [Part] Button blockListBtn, wordListBtn, addWordBtn;

    protected override void onAwake()
    {
        base.onAwake();
        runeSlider.changed += onRuneChanged;
        blockListBtn.onClick = static () => View.open(WINDOW_ID.BLOCKLIST);
        wordListBtn.onClick = static () => View.open(WINDOW_ID.BLOCK_WORD);
        addWordBtn.onClick = onAddWord;
    }

    protected override void onOpen()
    {
        runeSlider.value = Setting.user.CRNLevel;
        // Called by hand, so the label is right even if setting the slider raises no change.
        onRuneChanged(runeSlider.value);
    }

    protected override void onClose() => Setting.user.save();

    void onRuneChanged(float value)
    {
        // The cast cuts off the fraction, 3.7 becomes 3, and the label shows the stored number.
        Setting.user.CRNLevel = (int)value;
        runeLabel.text = $"{Setting.user.CRNLevel}";
    }

    static void onAddWord()
    {
        // With the list full, the player is told before typing anything.
        if (Setting.social.blockWords.length >= DBC.clientConstants.maxBlockCount) View.prompt(DBC.text.max_block_limit);
        else View.open(WINDOW_ID.NAME, new InputData { title = DBC.text.word_block, prompt = DBC.text.input_block_word, charLimit = longestWord, checkInvalidChar = false, canClose = true, onYes = onWordEntered });
    }

    static void onWordEntered(string word) => BlockList.blockWord(word.Trim());
}
