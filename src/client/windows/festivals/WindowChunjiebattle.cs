/*
 * Adds a tag-team battle and optional support spells to the festival battle window. The base class
 * drives it: choosing a linear battle calls onLinearChosen, which rebuilds supportSpells, and the
 * base then counts the unselected ones through sparedSupports for the reward list. The tag-team
 * tab is drawn by showOther from the first battle that has tagteamInfo.
 */
using commdef;
using runtime.festival;

/// <summary>The battles of the Lantern Fair. Support may be left at home there, and a ladder of teams waits on the river.</summary>
public sealed class WindowChunjiebattle : FestivalBattleWindow
{
    [Part] RadioButton tagteamTab;
    [Part] Node tagteamGroup;
    [Part] Text tagteamTabLabel, tagteamTitleLabel, tagteamDescLabel, modifierNameLabel, modifierDescLabel, tagteamTodayLabel;
    [Part] Image modifierIcon, areaImage;
    [Part] DataListVirtual tagteamRewardList, supportSpellList;
    [Part] Button tagteamStartBtn;

    /// <summary>Whose row lists the battles.</summary>
    public int festivalId;

    PanelSupportspell supportPanel = null!;
    /// <summary>
    /// Holds the spells of the current linear battle in the order of the rows shown, so that a
    /// clicked index finds its spell here.
    /// </summary>
    readonly List<FestivalLinearSpell> supportSpells = [];

    protected override int shownFestival => DBC.clientConstants.festivalChunjieId;
    /// <summary>
    /// An id without a festival row gives an empty battle list.
    /// </summary>
    protected override IEnumerable<int> linearBattles => DBC.festivals.GetValueOrDefault(festivalId)?.getLinearBattles() ?? [];
    protected override (RadioButton tab, Node group) other => (tagteamTab, tagteamGroup);
    /// <summary>
    /// With three spells and one selected this is 2, and the reward list gets an extra chest entry
    /// of 2.
    /// </summary>
    protected override int sparedSupports => supportSpells.Count(static spell => !spell.selected);

    FestivalBattleVO? tagteam => festival?.battles.Values.FirstOrDefault(static battle => battle.tagteamInfo != null);

    protected override void onAwake()
    {
        base.onAwake();
        supportPanel = PanelBase.createModal<PanelSupportspell>("panel_supportspell", node);
        supportSpellList.onClick = onSupportSpellClick;
        tagteamStartBtn.onClick = () => prepare(tagteam);
    }

    /// <summary>
    /// Without a battle to come from, the lookup finds no row and the tag-team tab is shown; a
    /// linear battle leads back to the linear tab.
    /// </summary>
    protected override bool beginsWithOther(int? battle) => DBC.festivalBattles.GetValueOrDefault(battle ?? 0)?.type != FESTIVAL_BATTLE_TYPE.FBT_LINEAR;

    public void updateInfo()
    {
        // Redraws both tabs but leaves the selected linear battle as it is.
        updateLinear();
        showOther();
    }

    protected override void showOther()
    {
        if (tagteam is not { tagteamInfo: { } info } battle) return;
        var row = battle.template;
        var area = DBC.scenarios.GetValueOrDefault(row.entranceNum);
        // The area lends its name to the tab; without one the battle's own name is used and the
        // image stays unchanged.
        tagteamTabLabel.text = area?.name ?? row.name;
        if (area != null) areaImage.sprite = Atlas.symbol?.get(area.icon);
        (tagteamTitleLabel.text, tagteamDescLabel.text) = (row.name, strutil.format(row.description));
        if (DBC.campModifiers.GetValueOrDefault(DBC.festivalTagteamBattles[battle.id].campModifier) is { } modifier)
            (modifierNameLabel.text, modifierDescLabel.text) = (modifier.name, strutil.format(modifier.description));
        if (DBC.runes.TryGetValue(info.getRuneType(), out var rune)) modifierIcon.sprite = Atlas.rune?.get(rune.icon);
        tagteamRewardList.fill(info.rewards);
        updateCountdown();
    }

    protected override void updateCountdown() => tagteamTodayLabel.text = festival == null ? "" : timeutil.H_M_S(festival.dayEndTime.remainSecond);

    protected override void onLinearChosen() => updateSupportSpells();

    public void updateSupportSpells()
    {
        supportSpells.Clear();
        if (DBC.festivalLinearBattles.TryGetValue(curLinearId, out var battle)) supportSpells.AddRange(FestivalLinearSpell.listOf(battle));
        // The list gets a copy, so the Clear above does not empty the data it is showing.
        supportSpellList.fill([.. supportSpells]);
    }

    void onSupportSpellClick(int index)
    {
        supportPanel.showSpell(supportSpells[index]);
        supportPanel.popup();
    }
}
