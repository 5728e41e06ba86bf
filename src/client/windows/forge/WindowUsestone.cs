using commdef;
using pb_rune;
using runtime.stone;
using RuneAttr = runtime.rune.RuneAttr;

/// <summary>Asks before a stone is used on a value of a rune, and shows afterwards what has come of it.</summary>
public sealed class WindowUsestone : WindowBase
{
    [Part] Text messageLabel, leftNameLabel, leftValueLabel, rightNameLabel, rightValueLabel;
    [Part] Node beforeGroup, afterGroup;
    [Part] Button confirmBtn, cancelBtn, okBtn;

    StoneUsage? usage;

    protected override void onAwake()
    {
        base.onAwake();
        confirmBtn.onClick = onConfirm;
        cancelBtn.onClick = close;
        okBtn.onClick = onOK;
    }

    protected override void onOpen()
    {
        usage = initParam as StoneUsage;
        beforeGroup.active = usage != null;
        afterGroup.active = usage == null;
        rightValueLabel.color = Config.color.white;
        if (usage != null) showUsage(usage);
        else if (initParam is S_AMPLIFY amplified) showAmpResult(amplified);
        else if (initParam is S_CONVERT converted) showCovResult(converted);
    }

    static string write(int value, RUNE_ATTR attr) => strutil.percentize(value, RuneAttr.isPercent(attr), false);

    /// <summary>What stones have added stands behind the value, if there is any.</summary>
    static string bonus(int value, RUNE_ATTR attr) => value < 1 ? "" : strutil.warp(" +" + write(value, attr), Config.color.lime);

    void show(string message, string leftName, string left, string rightName, string right)
    {
        messageLabel.text = message;
        leftNameLabel.text = leftName;
        leftValueLabel.text = left;
        rightNameLabel.text = rightName;
        rightValueLabel.text = right;
    }

    void showUsage(StoneUsage usage)
    {
        var (attr, stone) = (usage.rune.subAttrs[usage.attrIndex], usage.stone);
        string before = "+" + write(attr.value, attr.type), after = before + bonus(attr.amplifyValue, attr.type);
        if (stone.type == STONE_TYPE.STONE_CONVERTER)
            show(DBC.text.convert_confirm_dialog, attr.name, after, DBC.runeAttrs[stone.attr].name,
                DBC.converterStats[stone.attr][stone.quality].range + (attr.type == stone.attr ? bonus(attr.amplifyValue, attr.type) : ""));
        else
            show(DBC.text.amplify_confirm_dialog, attr.name, after, attr.name,
                before + strutil.warp(" +" + DBC.amplifierStats[stone.attr][stone.quality].range, Config.color.lime));
    }

    /// <summary>Grey tells that it has become no better.</summary>
    void showAmpResult(S_AMPLIFY reply)
    {
        var (attr, name) = (reply.Attr, DBC.runeAttrs[reply.Attr].name);
        string value = write(reply.AttrBaseValue, attr);
        show(DBC.text.amplify_complete_dialog, name, value + bonus(reply.AttrAmplifyValue, attr), name,
            value + strutil.warp(" +" + write(reply.AmplifyValueThisTime, attr),
                reply.AttrAmplifyValue < reply.AmplifyValueThisTime ? Config.color.lime : Config.color.grey));
    }

    void showCovResult(S_CONVERT reply)
    {
        bool isSame = reply.AttrBefore == reply.AttrAfter;
        string extra = bonus(reply.AttrAmplifyValue, reply.AttrBefore);
        show(DBC.text.convert_complete_dialog, DBC.runeAttrs[reply.AttrBefore].name, write(reply.ValueBefore, reply.AttrBefore) + extra,
            DBC.runeAttrs[reply.AttrAfter].name, write(reply.ValueAfter, reply.AttrAfter) + (isSame ? extra : ""));
        rightValueLabel.color = !isSame || reply.ValueAfter > reply.ValueBefore ? Config.color.white : Config.color.grey;
    }

    void onConfirm()
    {
        if (usage is not { } chosen) return;
        if (chosen.stone.type == STONE_TYPE.STONE_CONVERTER) sys.dispatch(GemEvent.CONVERT, chosen.rune, chosen.rune.subAttrs[chosen.attrIndex].type, chosen.stone);
        else sys.dispatch(GemEvent.AMPLIFY, chosen.rune, chosen.stone);
        close();
    }

    void onOK()
    {
        sys.dispatch(RuneEvent.INFUSE_COMPLETE);
        close();
    }
}
