using commdef;
using dbc;

/// <summary>One change in the notes on a new version.</summary>
public sealed class PatchSubRenderer : ListItem
{
    [Part] Box topObj;
    [Part] Text titleLabel, newLabel, reworkLabel, descLabel;

    protected override void onAwake() => PatchRenderer.direct(topObj);

    public override void refresh()
    {
        var log = (PatchLog)data!;
        titleLabel.text = PatchRenderer.read(log.title) + (log.type == PATCH_TYPE.SKILL ? schoolsOf(log) : "");
        descLabel.text = strutil.format(PatchRenderer.read(log.desc));
        (newLabel.node.active, reworkLabel.node.active) = (log.label == PATCH_LABEL.NEW, log.label == PATCH_LABEL.REWORK);
    }

    static string schoolsOf(PatchLog log)
    {
        string[] names = [.. Enumerable.Range(1, 5).Where(school => log.school.ElementAtOrDefault(school))
            .Select(static school => DBC.getDefname(DEFNAMES.SCHOOL_TYPE, (SCHOOL)school))];
        return names.Length > 0 ? $"({string.Join('/', names)})" : "";
    }
}
