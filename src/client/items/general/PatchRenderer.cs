using dbc;

/// <summary>A part of the notes on a new version: a monster in its schools, or anything else.</summary>
public sealed class PatchRenderer : ListItem
{
    [Part] Box topObj, bottomObj;
    [Part] Text titleLabel, newLabel, reworkLabel, descLabel;
    [Part] Image[] monsterIcons;
    [Part] DataList subList;

    protected override void onAwake() => direct(topObj);

    /// <summary>Arabic begins on the right, and so do titles and what stands beside them.</summary>
    public static void direct(Box row)
    {
        if (Setting.device is not { isArabic: true }) return;
        foreach (var part in row.children.ToArray()) part.index = 0;
    }

    public override void refresh()
    {
        var log = (PatchLog)data!;
        titleLabel.text = read(log.title);
        topObj.active = titleLabel.text != "";
        descLabel.text = strutil.format(read(log.desc));
        (newLabel.node.active, reworkLabel.node.active) = (log.label == PATCH_LABEL.NEW, log.label == PATCH_LABEL.REWORK);
        bottomObj.active = log.children.Count > 0;
        if (bottomObj.active)
        {
            subList.fill(log.children);
        }
        for (int i = 0; i < monsterIcons.Length; i++)
        {
            monsterIcons[i].node.active = log.icon != "" && log.school.ElementAtOrDefault(i + 1);
            if (monsterIcons[i].node.active) monsterIcons[i].sprite = Atlas.chara?.get($"{log.icon}_{SCHOOL_NAME.ARRAY[i + 1]}");
        }
    }

    /// <summary>In the player's language.</summary>
    public static string read(LangString? text) => text?.get(Config.lang.getName(Setting.device.lang)) ?? "";
}
