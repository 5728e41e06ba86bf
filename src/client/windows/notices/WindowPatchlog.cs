/*
 * Shows the changes of one version in three sections and lets the player pick another version from
 * a popup list. onOpen fills the list and shows its first entry; a choice comes through
 * onVersionSelected. Both end in show, which loads the log, groups its changes and deals them out
 * by type.
 */
using dbc;

/// <summary>What is new in this version, and in those before.</summary>
public sealed class WindowPatchlog : WindowBase
{
    [Part] Text dateLabel;
    [Part] Button versionBtn;
    [Part] DataList versionList;
    [Part] ScrollView scroller;
    [Part] Box featureObj, balanceObj, otherObj;
    [Part] DataList featureList, balanceList, otherList;

    protected override void onAwake()
    {
        base.onAwake();
        // The first child of each section must be a Box, or the cast throws.
        foreach (var section in (Box[])[featureObj, balanceObj, otherObj]) PatchRenderer.direct((Box)section.children[0]);
        versionBtn.onClick = () => View.popui(versionList.node);
        versionList.onSelect = onVersionSelected;
    }

    protected override void onOpen()
    {
        versionList.fill(PatchVersions.list());
        // Must come before the first entry is read below, which would fail on an empty list.
        if (versionList.datas.Count == 0)
        {
            View.prompt(DBC.text.no_record);
            close();
            return;
        }
        versionList.setSelectIndexMute(0);
        show((string)versionList.datas[0]!);
    }

    void onVersionSelected(int index)
    {
        View.hidePopui();
        // A file name without an underscore yields an empty version; choosing it just closes the
        // popup.
        if (versionList.datas?[index] is string { Length: > 0 } version) show(version);
    }

    void show(string version)
    {
        var log = PatchVersions.load(version);
        scroller.position = Vector2.One;
        dateLabel.text = strutil.param(DBC.text.release_at_n, log.release.Replace('-', '/'));
        versionBtn.label = log.version;
        // Grouping has already moved parts below their heads. A skill or sub-feature still found
        // at the top has group 0, and is listed beside the heads.
        var changes = PatchVersions.group(log.data);
        fill(featureObj, featureList, changes, PATCH_TYPE.FEATURE, PATCH_TYPE.SUB_FREATURE);
        fill(balanceObj, balanceList, changes, PATCH_TYPE.MONSTER, PATCH_TYPE.SKILL);
        fill(otherObj, otherList, changes, PATCH_TYPE.OTHER, PATCH_TYPE.NONE);
    }

    static void fill(Box section, DataList list, List<PatchLog> changes, PATCH_TYPE type, PATCH_TYPE other)
    {
        list.fill(changes.FindAll(change => change.type == type || change.type == other));
        // Read after the fill, so a section without rows disappears.
        section.active = list.datas.Count > 0;
    }
}
