/*
 * Shows a raid or a rift in the same row, with its picture, school, drops and buttons. refresh
 * casts data to both kinds, and the one that is not null picks the overload of show; both
 * overloads end in the shared one that fills the common parts. The click handlers later branch on
 * the same raid and rift fields, so these must match what is on screen.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>A great foe of the rifts, or a raid.</summary>
public sealed class RiftFloorRenderer : ListItem
{
    [Part] Image iconImage, attrImage, diffImage;
    [Part] Text nameLabel, descLabel, scoreLabel, diffLabel;
    [Part] Button startBtn, replayBtn, dropBtn;
    [Part] DataListVirtual dropList;
    [Part] Box diffGroup;

    RaidTemplate? raid;
    RiftTemplate? rift;
    SCHOOL school;

    protected override void onAwake()
    {
        startBtn.onClick = onStartClick;
        startBtn.onDisableClick = StageButtons.explainBusy;
        replayBtn.onClick = onReplayClick;
        dropBtn.onClick = showDropInfo;
    }

    public override void refresh()
    {
        (raid, rift) = (data as RaidTemplate, data as RiftTemplate);
        if (raid != null) show(raid);
        else if (rift != null) show(rift);
        // While battles repeat the button is disabled, and a tap on it goes to
        // StageButtons.explainBusy instead of onStartClick.
        startBtn.disabled = StageButtons.isBusy;
    }

    void show(RaidTemplate raid)
    {
        show(raid.school, raid.bgImage, raid.name, raid.description, raid.drops);
        scoreLabel.text = "";
        diffGroup.active = true;
        var difficulty = Setting.difficulty.getRaid(raid.school);
        diffLabel.text = DBC.getDefname(DEFNAMES.DIFFICULTY, difficulty);
        diffImage.color = Config.color.difficulties[(int)difficulty];
    }

    void show(RiftTemplate rift)
    {
        // The id of a rift is also the id of its boss, so DBC.monsters must hold it. Name and
        // school come from the boss, the description from the rift.
        var boss = DBC.monsters[rift.id];
        // Pictures count from zero: rift number 1 asks for "keeper_peer 0" followed by the palette
        // of the school.
        show(boss.school, $"keeper_peer {rift.number - 1} {MonsterArt.palette(boss.school)}", boss.name, rift.description, rift.runeTypes);
        // Without rift data or a record for this rift, the rank stays empty.
        scoreLabel.text = Runtime.rift?.getRecord(rift.id) is { } record ? DBC.getDefname(DEFNAMES.RIFT_RANK, record.rank) : "";
        diffGroup.active = false;
    }

    void show(SCHOOL school, string picture, string name, string description, int[] drops)
    {
        // Kept for showDropInfo, which needs the school of a raid after the row is drawn.
        this.school = school;
        iconImage.sprite = Art.find(picture);
        attrImage.sprite = Config.sprite.getSchoolIcon(school);
        (nameLabel.text, descLabel.text) = (name, description);
        // An id that DBC.runes lacks turns into null and is dropped by OfType, so the list gets
        // shorter instead of failing.
        dropList.fill([.. drops.Select(static type => DBC.runes.GetValueOrDefault(type)).OfType<RuneTemplate>()]);
    }

    void onStartClick() => View.open(raid != null ? WINDOW_ID.PRERAID : WINDOW_ID.PRERIFT, data);

    void onReplayClick()
    {
        if (raid != null) View.open(WINDOW_ID.WALKTHROUGH, raid);
        else showMonsterInfo();
    }

    public void showMonsterInfo()
    {
        if (rift != null) View.open(WINDOW_ID.STRATEGY, rift.id);
    }

    void showDropInfo()
    {
        if (raid != null) View.open(WINDOW_ID.ITEMHELP, new HelpItem(HELP_ITEM.AMPLIFIER, RUNE_QUALITY.RQ_GENERAL) { school = school });
        else View.open(WINDOW_ID.DROP, rift);
    }
}
