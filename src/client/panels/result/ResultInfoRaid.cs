using runtime.raid;
using runtime.recount;

/// <summary>What each monster of both teams has done in a raid.</summary>
[Templated]
public sealed class ResultInfoRaid : Component
{
    [Part] DataList monsterList1, monsterList2;
    [Part] VerticalGroup vgroup;

    public void setResult()
    {
        if (Runtime.recount?.overall is not { } clip) return;
        var (all, total) = (clip.units.Values, clip.total);
        ScoreboardData board(Func<RecountData, int> deed, RecountData unit) =>
            new() { value = deed(unit), maxValue = Math.Max(0, all.Max(deed)), totalValue = deed(total) };
        RaidScoreboard row(RecountData unit) => new()
        {
            templateId = unit.templateId,
            damage = board(static data => data.damage, unit),
            healing = board(static data => data.heal, unit),
            support = board(static data => data.support, unit),
            disrupt = board(static data => data.disrupt, unit),
        };
        show(monsterList1, all.Where(static unit => unit.stageId == 1).Select(row));
        show(monsterList2, all.Where(static unit => unit.stageId != 1).Select(row));
        vgroup.layout();
    }

    static void show(DataList list, IEnumerable<RaidScoreboard> rows)
    {
        list.fill([.. rows]);
    }
}
