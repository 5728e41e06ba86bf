using System.Globalization;
using commdef;
using dbc;

/// <summary>A choice in a list that opens: it finds a text or a picture for whatever it is given.</summary>
public sealed class DropdownRenderer : ChoiceItem
{
    [Part] Text nameLabel;
    [Part] Image iconImage;
    [Part] ButtonSkin? labelSkin = null, iconSkin = null;

    protected override void onStart()
    {
        var list = containerVirtual?.node ?? container?.node;
        if (list != null && list.get<DropdownAutoscroller>() == null) list.add<DropdownAutoscroller>();
    }

    public override void refresh()
    {
        if (textOf(data) is { } text) show(text, null);
        else if (data is GAME_MARK mark && Config.sprite.getMonsterMark((int)mark) is { } icon) show(null, icon);
    }

    void show(string? text, Sprite? icon)
    {
        (nameLabel.node.active, iconImage.node.active) = (text != null, icon != null);
        nameLabel.text = text ?? "";
        iconImage.sprite = icon;
        (text != null ? labelSkin : iconSkin)?.setDefault(Config.color.dropdownDefault, false);
    }

    public static string? textOf(object? data) => data switch
    {
        string text => text,
        int number => number.ToString(CultureInfo.InvariantCulture),
        RUNE_ATTR attr => RuneHelper.getAttrName(attr),
        RUNE_SLOT slot => RuneHelper.getSlotName(slot),
        runtime.rtawatch.RTAFavoratePlayer player => player.id == 0 ? DBC.text.all : player.name,
        runtime.rta.ReplaySourceUser user => user.userId == 0 ? DBC.text.all : user.name,
        SkillSituation situation => strutil.format(situation.getDescription()),
        AI_SITUATION => DBC.text.situation_always_available,
        RuneTemplate rune => rune.name,
        DungeonHeroicOption option => option.name,
        FestivalBattleTemplate battle => battle.subName,
        BATCH_SELL_STAR star => strutil.star + (int)star,
        RUNE_KEY_LEVEL or TALENT_STAR => strutil.param(DBC.text.level_n, (int)data),
        MONSTER_TAG tag => tag == 0 ? DBC.text.any : DBC.montags[(int)tag].name,
        GAME_MARK mark => mark == 0 ? DBC.text.all : null,
        RTA_SEASON_THEME theme => theme == 0 ? DBC.text.all : DBC.rtaThemes[theme].title,
        pb_walkthr.DUNGEON_MODE mode => mode == 0 ? strutil.param(DBC.text.basement_n, $"1~{DBC.dungeonConstants.heroicFloor - 1}") : DBC.text.heroic_mode,
        SCHOOL school => school == 0 ? DBC.text.all : DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school),
        LEADER_SPELL_SCOPE scope => orAny(DEFNAMES.LEADER_SCOPE_TYPE, scope),
        LEADER_SPELL_EFFECT effect => orAny(DEFNAMES.LEADER_EFFECT_TYPE, effect),
        SPELL_EFFECT effect => orAny(DEFNAMES.SPELL_EFFECT_TYPE, effect),
        Enum value when groupOf(value) is { } group => DBC.getDefname(group, value),
        _ => null,
    };

    static string orAny(DEFNAMES group, Enum value) => Convert.ToInt32(value, CultureInfo.InvariantCulture) == 0 ? DBC.text.any : DBC.getDefname(group, value);

    /// <summary>Where the tables keep the names of these values.</summary>
    static DEFNAMES? groupOf(Enum value) => value switch
    {
        WALKTHROUGH_TYPE => DEFNAMES.WALKTHROUGH_TYPE,
        pb_rtawatch.LIVE_SOURCE => DEFNAMES.RTA_LIVE_SOURCE,
        pb_rtawatch.REPLAY_SOURCE => DEFNAMES.RTA_REPLAY_SOURCE,
        SPELL_PRIORITY => DEFNAMES.SKILL_PRIORITY,
        RUNE_SORTING_TYPE => DEFNAMES.RUNE_SORT_TYPE,
        STONE_SORTING_TYPE => DEFNAMES.STONE_SORT_TYPE,
        RELIC_SORTING_TYPE => DEFNAMES.RELIC_SORT_NAME,
        GUILD_JOIN_TYPE => DEFNAMES.JOIN_TYPE_NAME,
        LANGUAGE_TYPE => DEFNAMES.LANG_TYPE,
        QUALITY_LEVEL => DEFNAMES.GRAPHIC_QUALITY_LEVEL,
        FPS_LEVEL => DEFNAMES.FPS_LEVEL_NAME,
        RESOLUTION_LEVEL => DEFNAMES.RESOLUTION_LEVEL_NAME,
        RUNE_QUALITY => DEFNAMES.RUNE_QUALITY,
        PHYSIQUE_SORTING_TYPE => DEFNAMES.PHYSIQUE_SORT_NAME,
        PLAN_CATEGORY => DEFNAMES.RUNE_PLAN_NAME,
        MONSTER_SORT => DEFNAMES.MONSTER_SORT_NAME,
        DIFFICULTY => DEFNAMES.DIFFICULTY,
        LOBBY_SORTING_TYPE => DEFNAMES.LOBBY_SORT_NAME,
        _ => null,
    };
}
