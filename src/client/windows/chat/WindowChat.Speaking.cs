/*
 * Turns what the player types or picks into chat events, and keeps the whisper page and the guild
 * notice up to date. bindSpeaking hooks up the controls once; after that a click, Enter or an
 * emoji ends in send, which goes by curType to choose the event. Sending does not empty the field:
 * onSpoken does, when word comes back that the text is on its way. For whispers, data.whisperId is
 * the partner wanted and _whisperId the one on the page; updateWhisper brings the two together.
 */
using commdef;
using module.service;
using runtime.chat;
using runtime.common;

/// <summary>What the player says and to whom: the channel, the one he whispers with, emojis, and the notice of his guild.</summary>
public sealed partial class WindowChat
{
    /// <summary>
    /// A channel id is language * languageStep + number, so a number within a language has to stay
    /// below the step.
    /// </summary>
    const int highestNumber = 999, highestOfLanguage = ChatService.languageStep - 1;

    /// <summary>
    /// Built anew at every access. The menu and onLanguageSelect share nothing but the index, so
    /// both rely on the same order.
    /// </summary>
    static List<LANGUAGE_TYPE> langs => [.. Config.lang.getAllTypes(), LANGUAGE_TYPE.LANG_OTHER];
    LANGUAGE_TYPE curLang;
    /// <summary>
    /// Partner and name as the whisper page shows them now, 0 for nobody. updateWhisper compares
    /// them with the data to see whether the page must be refilled.
    /// </summary>
    long _whisperId;
    string _whisperName = "";

    static bool isMultilingual => Config.server is { multi_language: true };

    /// <summary>
    /// Runs once, from onAwake: a second call would add the += handlers again, and one Enter would
    /// then send twice.
    /// </summary>
    void bindSpeaking()
    {
        inputField.limit = DBC.chatConstants.contentLength;
        inputField.overflowed += static () => View.prompt(DBC.text.chat_too_long);
        inputField.entered += onEnter;
        inputField.changed += _ => checkWords();
        // Nothing has changed in the field yet, so the button gets its first state by hand.
        checkWords();
        submitBtn.onClick = onSubmit;
        emojiBtn.onClick = () => emojiPanel.popup();
        languageBtn.onClick = onLanguageClick;
        channelBtn.onClick = onChannelClick;
        whisperBtn.onClick = static () => View.open(WINDOW_ID.SELECTPLAYER, SELECT_PLAYER_TYPE.CHAT);
        noticeBtn.onClick = onNoticeClick;
    }

    public void updateChannel()
    {
        // With languages the id holds both: were the step 100, channel 305 would be language 3,
        // number 5. Without them it is the number itself.
        int number = data.channel;
        if (isMultilingual)
        {
            (curLang, number) = ((LANGUAGE_TYPE)(number / ChatService.languageStep), number % ChatService.languageStep);
            languageBtn.label = DBC.getDefname(DEFNAMES.LANG_TYPE, curLang);
        }
        channelBtn.label = strutil.param(DBC.text.n_channel, number);
    }

    void onLanguageClick() => View.open(WINDOW_ID.LONGMENU, new MenuData
    {
        title = DBC.text.select_language,
        datas = [.. langs.Cast<object>()],
        defaultIndex = langs.IndexOf((LANGUAGE_TYPE)(data.channel / ChatService.languageStep)),
        onSelect = onLanguageSelect,
    });

    void onLanguageSelect(int index)
    {
        if (index < 0 || index >= langs.Count || langs[index] == curLang) return;
        // Set first, because selectChannel adds curLang to the number, which stays the same within
        // the new language.
        curLang = langs[index];
        selectChannel(data.channel % ChatService.languageStep);
    }

    void onChannelClick()
    {
        int highest = isMultilingual ? highestOfLanguage : highestNumber;
        View.open(WINDOW_ID.NAME, new InputData
        {
            prompt = $"1 ~ {highest}", title = strutil.param(DBC.text.enter_channel_number_prompt, 1, highest), checkInvalidChar = false,
            charLimit = isMultilingual ? 2 : 3,
            contentType = InputKind.integer, canClose = true, onYes = onChannelEntered,
        });
    }

    void onChannelEntered(string text)
    {
        // Empty text or a number too big for an int does not parse, and gets the same notice as
        // one out of range.
        if (int.TryParse(text, out int number)) selectChannel(number);
        else View.prompt(DBC.text.channel_number_invalid);
    }

    /// <summary>
    /// The range is checked on the whole id, after the language is added. This only asks for the
    /// channel; the label follows in updateChannel when the channel has been entered.
    /// </summary>
    void selectChannel(int number)
    {
        if (isMultilingual) number += (int)curLang * ChatService.languageStep;
        if (number < DBC.chatConstants.channelMin || number > DBC.chatConstants.channelMax) View.prompt(DBC.text.channel_number_invalid);
        else sys.dispatch(ChatEvent.SELECT_CHANNEL, number);
    }

    void checkWords() => submitBtn.disabled = inputField.text.Trim() == "";

    /// <summary>Enter takes the field away from the keyboard. Whoever has said something may go on.</summary>
    void onEnter(string text)
    {
        onSubmit();
        // The argument still holds what was entered, even if the field has been emptied since.
        // Focus comes later, and not if another window is in front by then.
        if (text.Trim() != "") UIClock.callLater(() => { if (isFront()) inputField.focus(); });
    }

    void onSubmit() => send(inputField.text.Trim(), 0);
    void onSendEmoji(int emoji) => send("", emoji);

    /// <summary>The words are on their way. What is refused stays in the field.</summary>
    public void onSpoken(string text)
    {
        // Compared trimmed, as it was sent. If the player has typed on meanwhile, the new words
        // stay.
        if (text != "" && inputField.text.Trim() == text) inputField.text = "";
    }

    /// <summary>It comes back, unless the player writes something else already.</summary>
    public void onWhisperRefused(string text)
    {
        if (curType == CHANNEL_TYPE.WHISPER && inputField.text == "") inputField.text = text;
    }

    void send(string text, int emoji)
    {
        // Emoji 0 stands for none; one of the two is enough to send.
        if (text == "" && emoji == 0) return;
        switch (curType)
        {
            case CHANNEL_TYPE.COMMON: sys.dispatch(ChatEvent.SEND_CHANNEL, text, emoji); break;
            // A guarded case has to stand before the plain one of its room. It returns, so nothing
            // is sent and the page does not scroll.
            case CHANNEL_TYPE.GUILD when !Runtime.guild.inGuild: View.open(WINDOW_ID.ALERT, DBC.text.no_guild_yet); return;
            case CHANNEL_TYPE.GUILD: sys.dispatch(ChatEvent.SEND_GUILD, text, emoji); break;
            case CHANNEL_TYPE.SIEGE: sys.dispatch(ChatEvent.SEND_SIEGE, text, emoji); break;
            case CHANNEL_TYPE.LIVE: sys.dispatch(ChatEvent.SEND_LIVE, text, emoji); break;
            case CHANNEL_TYPE.LOBBY: sys.dispatch(ChatEvent.SEND_LOBBY, text, emoji); break;
            case CHANNEL_TYPE.WHISPER when _whisperId == 0: View.open(WINDOW_ID.ALERT, DBC.text.whisper_no_target); return;
            case CHANNEL_TYPE.WHISPER: sys.dispatch(ChatEvent.SEND_WHISPER, _whisperId, text, emoji); break;
        }
        pageOf(curType).scrollToEnd();
    }

    public void updateWhisperHint() => whisperBtn.hint = data.getUnread(0);

    public void setWhisperTarget(long userId)
    {
        data.whisperId = userId;
        updateWhisper();
    }

    /// <summary>Shows the conversation with the one who was chosen; with nobody chosen, the one to go on with.</summary>
    void updateWhisper()
    {
        // The order matters: strangers are dropped before a partner is looked for, and the
        // partner's unread lines are cleared before the hint reads the count.
        data.forgetStrangers();
        if (data.whisperId == 0) data.whisperId = data.findPartner();
        data.clearUnread(data.whisperId);
        updateWhisperHint();
        var page = pageOf(CHANNEL_TYPE.WHISPER);
        string name = Acquaintances.nameOf(data.whisperId) ?? "";
        // The page already shows this. A new name counts as a change, since the heading line holds
        // it; a page that was cleared is filled again even for the same partner.
        if ((_whisperId, _whisperName) == (data.whisperId, name) && page.isFilled) return;
        page.clear();
        (_whisperId, _whisperName) = (data.whisperId, name);
        // With nobody chosen the page is filled with nothing, which still marks it as filled.
        // Otherwise the heading stands above the conversation, or alone if there is none.
        page.fill(_whisperId == 0 ? [] : [new WhisperMessage(strutil.param(DBC.text.private_chat_with_target, _whisperName)), .. data.getWhisper(_whisperId) ?? []]);
        page.scrollToEnd();
    }

    /// <summary>The partner may have taken a new one.</summary>
    public void updateWhisperName()
    {
        if (curType == CHANNEL_TYPE.WHISPER && Acquaintances.nameOf(_whisperId) is { } name && name != _whisperName) updateWhisper();
    }

    public void newWhisperMessage(long userId, ChatMessage message)
    {
        if (message is not WhisperMessage) return;
        if (_whisperId == 0 && curType == CHANNEL_TYPE.WHISPER)
        {
            // With no partner yet, a message is the occasion to look for one. The refill takes its
            // lines from the data, so the message is not added here too.
            updateWhisper();
            return;
        }
        if (userId == _whisperId && curType == CHANNEL_TYPE.WHISPER) data.clearUnread(userId);
        if (userId == _whisperId) pageOf(CHANNEL_TYPE.WHISPER).add(message);
        // The 1 is a mark and no count; showPage takes it away.
        if (curType != CHANNEL_TYPE.WHISPER) setHint(CHANNEL_TYPE.WHISPER, 1);
    }

    void onNoticeClick() => View.open(WINDOW_ID.NAME, new InputData
    {
        prompt = DBC.text.enter_guild_notice, title = DBC.text.enter_guild_notice, defaultText = Runtime.guild.profile?.notice,
        checkInvalidChar = false, charLimit = DBC.guildConstants.noticeLength, canClose = true, onYes = onNoticeEntered,
    });

    static void onNoticeEntered(string text)
    {
        // An unchanged notice is not sent. Length and wording are judged after trimming, so spaces
        // at the ends do not count.
        if (text == Runtime.guild.profile?.notice) return;
        text = text.Trim();
        if (strutil.getCharLength(text) > DBC.guildConstants.noticeLength) View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.name_too_long, DBC.text.guild_notice));
        else if (strutil.is_sensitive(text)) View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.name_invalid, DBC.text.guild_notice));
        else sys.dispatch(GuildEvent.EIDT_NOTICE, text);
    }

    public void updateGuildNotice()
    {
        var page = pageOf(CHANNEL_TYPE.GUILD);
        // The old notice goes first, or they would pile up. A missing or empty one leaves the head
        // without a row.
        page.clearHeads<ChatNofityRenderer>();
        if (Runtime.guild.profile is { notice: { Length: > 0 } notice }) page.addHead<ChatNofityRenderer>(row => row.setData(new TopNotifyGuild { content = notice }));
    }
}
