using commdef;
using runtime.guild;

/// <summary>The form of those who want a house of their own.</summary>
public partial class WindowGuild
{
    static readonly GUILD_JOIN_TYPE[] joinTypes = [GUILD_JOIN_TYPE.AUTO, GUILD_JOIN_TYPE.APPROVAL];

    [Part] Box createFormObj, createLimitObj, createLanguageLine, createJoinTypeMenu;
    [Part] Text createLimitLabel, nameCountLabel, introCountLabel, createCostLabel;
    [Part] VerticalGroup createVGroup;
    [Part] TextInput nameInput, introInput;
    [Part] Button createlanguageBtn, createJoinTypeBtn, createBtn;
    [Part] DataListVirtual createJoinTypeList;

    LANGUAGE_TYPE createLang;

    void prepareFounding()
    {
        var rules = DBC.guildConstants;
        (nameInput.limit, introInput.limit) = (rules.nameLength, rules.introLength);
        nameInput.changed += _ => countName();
        introInput.changed += _ => countIntro();
        createLimitLabel.text = strutil.format(DBC.text.create_guild_limit, rules.createUserLevel);
        createlanguageBtn.onClick = () => chooseLanguage(createLangs, createLang, speak);
        createJoinTypeBtn.onClick = () => View.popui(createJoinTypeMenu);
        createJoinTypeList.datas = [.. joinTypes.Cast<object>()];
        createJoinTypeList.onClick = chooseDoor;
        createJoinTypeList.refresh();
        createJoinTypeList.setSelectIndexMute(0);
        nameDoor(0);
        createBtn.onClick = found;
    }

    void speak(LANGUAGE_TYPE language)
    {
        createLang = language;
        createlanguageBtn.label = DBC.getDefname(DEFNAMES.LANG_TYPE, language);
    }

    void chooseDoor(int index)
    {
        View.hidePopui();
        nameDoor(index);
    }

    void nameDoor(int index) => createJoinTypeBtn.label = DBC.getDefname(DEFNAMES.JOIN_TYPE_NAME, joinTypes[index]);

    void showLanguages()
    {
        languageBtn.node.active = createLanguageLine.active = Config.server is { multi_language: true };
        if (createLang == LANGUAGE_TYPE.LANG_NONE) speak(Setting.device.lang);
    }

    void countName() => nameCountLabel.text = count(nameInput, DBC.guildConstants.nameLength);
    void countIntro() => introCountLabel.text = count(introInput, DBC.guildConstants.introLength);
    static string count(TextInput input, int most) => $"{strutil.getCharLength(input.text)}/{most}";

    void checkLevel()
    {
        bool isYoung = Runtime.user.level < DBC.guildConstants.createUserLevel;
        (createLimitObj.active, createFormObj.active) = (isYoung, !isYoung);
    }

    public void updateCurrency()
    {
        int cost = DBC.guildConstants.createCostGold;
        createCostLabel.text = strutil.grouped(cost);
        createCostLabel.color = Runtime.user.gold < cost ? Config.color.red : Config.color.white;
    }

    void found()
    {
        if (Runtime.user.gold < DBC.guildConstants.createCostGold)
        {
            sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
            return;
        }
        var data = new GuildCreation
        {
            name = strutil.first_upper(nameInput.text.Trim()), introduction = introInput.text.Trim(),
            isAutoJoin = joinTypes[Math.Max(0, createJoinTypeList.selectedIndex)] == GUILD_JOIN_TYPE.AUTO, languageType = createLang
        };
        if ((UserHelper.checkGuildName(data.name) ?? UserHelper.checkLetters(data.name) ?? UserHelper.checkIntroduction(data.introduction)) is { } fault) View.open(WINDOW_ID.ALERT, fault);
        else View.confirm(strutil.param(DBC.text.create_guild_dialog, data.name), Handler.make(static (GuildCreation data) => sys.dispatch(GuildEvent.CREATE, data), data));
    }
}
