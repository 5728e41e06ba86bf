/*
 * Fills one help panel for the thing handed over as initParam. Each opening first clears the
 * panel, then explain goes through the known types from top to bottom and calls the setter that
 * suits. What has no case of its own is offered to Reward.of and, if that yields a reward,
 * explained as one. Monsters are the exception: for them this window closes and another opens.
 */
using commdef;
using dbc;
using runtime.common;
using runtime.loot;
using runtime.mail;
using runtime.quest;
using runtime.stone;
using runtime.user;

/// <summary>Tells what any thing is good for. It is opened with whatever stands behind the picture that was touched.</summary>
public sealed partial class WindowItemhelp : WindowBase
{
    [Part] PanelItem item;
    [Part] RuneSymbol runeSymbol;
    [Part] GemSymbol gemSymbol;
    [Part] RelicSymbol relicSymbol;

    /// <summary>
    /// Both are read anew at each use, so nothing here holds on to an old configuration or old
    /// texts.
    /// </summary>
    static SpriteConfig pictures => Config.sprite;
    static UIText texts => DBC.text;

    protected override void onOpen()
    {
        item.visible = true;
        // Some paths through explain fill nothing, so what an earlier opening has left must be
        // emptied before it is called.
        item.fill(null, "", "", 0);
        // The symbols are hidden for each new thing, so that a rune's symbol does not stay on
        // beside, say, a currency.
        runeSymbol.node.active = gemSymbol.node.active = relicSymbol.node.active = false;
        explain(initParam);
    }

    /// <summary>The first kind that fits decides; of things of no known kind nothing is told.</summary>
    void explain(object? thing)
    {
        // Order matters: narrow patterns stand above the wide ones of the same type, such as
        // ENERGY above the other currencies.
        switch (thing)
        {
            case HelpItem help: updateHelpItem(help); break;
            case UserCurrency { type: CURRENCY_TYPE.ENERGY } energy: item.setGoods("ENERGY", 0, energy.count); break;
            case UserCurrency money: item.setCurrency(money); break;
            case UserItem { type: USER_ITEM_TYPE.BATTERY } battery: item.setGoods("BATTERY", 0, battery.count); break;
            case UserItem { type: USER_ITEM_TYPE.TROPHY } trophy: item.setTrophy(trophy.param); break;
            // Batteries and trophies are caught above. An item of type RUNE is kept out, so that
            // it can still reach the cases below.
            case UserItem { type: not USER_ITEM_TYPE.RUNE } own: item.setItem(own); break;
            // A type below 1 names no kind of rune, so only quality, star and count are told: type
            // 0 comes here, type 1 goes to the next case.
            case UserRune { type: < 1 } rune: item.setUnknowRune(rune.quality, rune.star, rune.count); break;
            case UserRune rune: setRune(rune.type, rune.quality, rune.star, rune.count); break;
            case Stone stone: setFakeStone(stone.type, stone.runeType, stone.quality, stone.count); break;
            case TrophyVO trophy: item.setTrophy(trophy); break;
            case FestivalTagteamReward team: setRuneTypeChest(team.rewardRuneType, team.rewardRuneQuality, team.rewardPickCount); break;
            case EssenceEntity essence: item.setEssence(essence.id, essence.count); break;
            case GuildQuestProgress progress: item.setChest(CHEST_TYPE.CHEST_GUILD, progress.chestId, 1); break;
            // A chest item may hold a stone or a rune. The stone is asked for first, and an empty
            // field does not match.
            case ChestItem { stone: { } stone }: setStone(stone, 1); break;
            case ChestItem { rune: { } rune }: setRune(rune.type, rune.quality, rune.star, 1); break;
            // Deliberately tells nothing; without this case the item would go on to Reward.of.
            case ChestItem { type: CHEST_TYPE.CHEST_FESTIVAL, missingRune: true }: break;
            case MailAttachment { type: MAIL_ITEM_TYPE.MI_RUNE } mail: setRune(mail.runeType, mail.count); break;
            // The general quality is passed for every stone that comes by mail. Attachments of
            // other types go on to the default case.
            case MailAttachment { type: MAIL_ITEM_TYPE.MI_STONE } mail: setFakeStone(mail.stoneType, RUNE_QUALITY.RQ_GENERAL, mail.count); break;
            default:
                // When no reward can be made of the thing, the panel stays as empty as onOpen has
                // left it.
                if (Reward.of(thing) is { } reward) explain(reward);
                break;
        }
    }

    void updateHelpItem(HelpItem help)
    {
        // A type that is not listed gets no icon and empty texts, but its school is still
        // described below.
        var (icon, name, description) = help.type switch
        {
            HELP_ITEM.LUCKYCHARM => (pictures.iconLuckycharm, texts.luckycharm,
                strutil.param(texts.luckycharm_desc, DBC.constants.luckycharmMfAdditional, DBC.constants.luckycharmDropTimes)),
            HELP_ITEM.MF_RATE_UP => (pictures.iconMfUp, texts.mf_rate_up, texts.mf_rate_up_desc),
            HELP_ITEM.CONVERTER => (pictures.iconConverter, texts.converter, texts.converter_desc_short),
            HELP_ITEM.AMPLIFIER => (pictures.iconAmiplifier, texts.amplifier, texts.amplifier_desc_short),
            HELP_ITEM.REFORGER => (pictures.iconReforger, texts.reforger, texts.reforger_desc_short),
            HELP_ITEM.RESTER => (pictures.iconReseter, texts.reseter, texts.reseter_desc_short),
            HELP_ITEM.EVENT_PW_UPGRADE => (pictures.iconEventMinerUpgrade, texts.loopevent_miner_upgrade, texts.loopevent_miner_upgrade_desc),
            HELP_ITEM.EVENT_MC_JOKER_LIGHT => (pictures.iconEventJokerLight, texts.loopevent_joker_light, texts.loopevent_joker_light_desc),
            HELP_ITEM.EVENT_MC_JOKER_DARK => (pictures.iconEventJokerDark, texts.loopevent_joker_dark, texts.loopevent_joker_dark_desc),
            _ => (null, "", ""),
        };
        // Both texts are empty for SCH_ALONE and for a school without a row. Otherwise the runes
        // are strung together, each in brackets with a space after it: "[A] [B] ".
        var (school, runes) = describe(help.school);
        item.fill(icon, name, description, 0, school, runes);
    }

    /// <summary>The school that stones are for, and its runes.</summary>
    static (string name, string runes) describe(SCHOOL school) => school == SCHOOL.SCH_ALONE || !DBC.runeSchools.TryGetValue(school, out var row) ? ("", "")
        : (strutil.param(texts.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school)), string.Concat(row.types.Select(static type => $"[{DBC.runes[type].name}] ")));

    /// <summary>Monsters have a window of their own.</summary>
    void showMonster(object monster)
    {
        // The monster is either a bare id, as the word "MONSTER" brings it, or a Monster built
        // from a fixed row; it is handed on as it is. The help closes before the other window
        // opens.
        close();
        View.open(WINDOW_ID.MONSTER_BRIEF, monster);
    }
}
