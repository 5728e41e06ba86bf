using commdef;
using runtime.common;
using setting.game;

/// <summary>A saved set of runes and relics. The player gives it another name here, or throws it away.</summary>
public sealed class RuneplanRenderer : ListItem
{
    const int longestName = 20;

    [Part] Text titleLabel, attr1Label, attr2Label, attr3Label;
    /// <summary>What the runes raise of those slots that leave a choice.</summary>
    [Part] Node attr1Obj, attr2Obj, attr3Obj;
    [Part] DataListVirtual runeList, relicList;
    [Part] Button editBtn;

    EquipPreset? _data;

    protected override void onAwake()
    {
        editBtn.onClick = onEditClick;
        // Touches belong to the plan as a whole.
        runeList.type = relicList.type = LIST_SELECT_TYPE.NO_SELECT;
    }

    public override void refresh()
    {
        _data = data as EquipPreset;
        if (_data is not { } plan) return;
        titleLabel.text = plan.name;
        runtime.rune.Rune?[] runes = [.. Enumerable.Range(0, 6).Select(slot => Runtime.rune.all.get(plan.runes.ElementAtOrDefault(slot)))];
        show(runes[(int)RUNE_SLOT.RS_2 - 1], attr1Obj, attr1Label);
        show(runes[(int)RUNE_SLOT.RS_4 - 1], attr2Obj, attr2Label);
        show(runes[(int)RUNE_SLOT.RS_6 - 1], attr3Obj, attr3Label);
        runeList.fill(runes);
        relicList.fill([.. Enumerable.Range(0, 2).Select(slot => Runtime.relic.all.get(plan.relics.ElementAtOrDefault(slot)))]);
    }

    static void show(runtime.rune.Rune? rune, Node place, Text label)
    {
        place.active = rune != null;
        if (rune != null) label.text = RuneHelper.getAttrName(rune.mainAttr.type);
    }

    void onEditClick()
    {
        var plan = _data!;
        View.open(WINDOW_ID.SAVEPLAN, new InputData
        {
            title = DBC.text.edit_plan, charLimit = longestName, canClose = true, closeAfterDone = false, defaultText = plan.name,
            onYes = name => onSaveName(plan, name), onCancel = () => onDeletePlan(plan),
        });
    }

    /// <summary>With two plans of one name the next change would meet the wrong one.</summary>
    static void onSaveName(EquipPreset plan, string newName)
    {
        if (Setting.runePreset.getByName(newName) is { } same && same != plan)
        {
            View.prompt(DBC.text.plan_name_taken);
            return;
        }
        View.close(WINDOW_ID.SAVEPLAN);
        plan.name = newName;
        save();
    }

    static void onDeletePlan(EquipPreset plan)
    {
        if (Setting.runePreset.list.Contains(plan))
            View.confirm(strutil.param(DBC.text.delete_plan_alert, plan.name), Handler.make(doDeletePlan, plan));
    }

    static void doDeletePlan(EquipPreset plan)
    {
        Setting.runePreset.list.Remove(plan);
        save();
    }

    static void save()
    {
        Setting.runePreset.save();
        sys.dispatch(RuneNotification.CHECK_ALL_LOCK);
        sys.dispatch(RuneEvent.REFRESH_PLANS);
    }
}

/// <summary>The number of a plan; 0 stands for the tenth. Plans without runes are grey.</summary>
public abstract class PlanNumber : ChoiceItem
{
    [Part] Text numberLabel;

    public override void refresh()
    {
        if (data is not EquipPreset plan) return;
        numberLabel.text = $"{plan.id % 10}";
        if (button != null) button.inactive = !plan.runes.Any(static id => id != 0);
    }
}

public sealed class RunePresetRenderer : PlanNumber;
public sealed class RunesetRenderer : PlanNumber;
