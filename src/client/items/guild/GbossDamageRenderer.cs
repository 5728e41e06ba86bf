using runtime.guildboss;
using runtime.monster;

/// <summary>What a member has done to a boss this week, and with whom.</summary>
public sealed class GbossDamageRenderer : ListItem
{
    const string major = "major";
    const int shownLevel = 60, shownStar = 6;

    [Part] Text nameLabel, energyLabel, damageLabel;
    [Part] Button replayBtn;
    [Part] DataListVirtual monsterList;
    [Part] LeaderLabel leaderLabel;

    GbossBattleSummary? summary;

    protected override void onAwake()
    {
        monsterList.registerDeco([major]);
        replayBtn.onClick = () => sys.dispatch(ReplayEvent.ENTER, summary!.replayId);
    }

    public override void refresh()
    {
        summary = data as GbossBattleSummary;
        if (summary == null) return;
        nameLabel.text = Runtime.guild.getMember(summary.userId) is { } member ? $"{strutil.param(DBC.text.lv_n, member.level)} {member.name}" : "";
        (damageLabel.text, energyLabel.text) = (strutil.grouped(summary.totalDamage), $"x{summary.battleTimes}");
        var team = summary.monsters.Cast<object?>().ToList();
        monsterList.fill(team);
        leaderLabel.setScene(BATTLE_SCENE.GUILDBOSS);
        monsterList.clearDecorate();
        var first = DBC.monsters.GetValueOrDefault(summary.monsters[0]);
        leaderLabel.setLeader(first == null ? null : new Monster(first.id, shownLevel, shownStar));
        if (first != null) monsterList.decorate(team[0]!, major, 1);
    }
}
