/*
 * Shows the summoned monsters in two steps: a grid of distinct templates, and under it the
 * monsters of the chosen template. update reads the event data into _info, sets buttons and price,
 * refills the grid and lets selectNew pick a row, from which onGridSelect fills physiqueList. The
 * buttons change no data here; they dispatch LoopeventEvent messages, and a new state shows when
 * update runs again. A gettedId other than 0 means that one monster has been taken, which ends the
 * summoning.
 */
using runtime.loopevent;
using runtime.monster;

/// <summary>Monsters of one school that came to be looked at. The player takes one of them home.</summary>
public sealed class Panel_LE_Monstercustom : WorkshopPanel
{
    [Part] DataListVirtual grid, physiqueList;
    [Part] Text summonCostLabel;
    [Part] Button summonBtn, getBtn;

    [Part] Node emptyTip, photoTray;

    int _curTemplateId, summonCost, repeatSummonCost;
    MonstercustomInfo? _info;

    static dbc.UIText texts => DBC.text;

    protected override void onAwake()
    {
        (summonBtn.onClick, getBtn.onClick) = (onSummon, onGet);
        (grid.onSelect, physiqueList.onClick) = (onGridSelect, onPhysiqueClick);
        grid.registerDeco([ITEM_DECORATER.CHECKED]);
        physiqueList.registerDeco([ITEM_DECORATER.CHECKED]);
    }

    public override void update()
    {
        _info = isExpired ? Runtime.loopevent_expired?.monstercustom : Runtime.loopevent.monstercustom;
        if (_info == null) return;
        bool isTaken = _info.gettedId != 0;
        gettedObj.active = isTaken;
        summonBtn.node.active = !isTaken;
        emptyTip.active = !(photoTray.active = _info.monsters.Count > 0);
        // Taking needs at least one monster and none taken before.
        getBtn.node.active = !isTaken && _info.monsters.Count > 0;
        (summonCost, repeatSummonCost) = MonstercustomInfo.prices(_info.template, _info.themeSchool);
        // After the taking there is nothing left to pay for, and a price of 0 makes showCost hide
        // the cost.
        showCost(summonCostLabel, isTaken ? 0 : summonCost);
        updateGrid(_info);
        selectNew(_info);
    }

    Monster? taken => _info?.monsters.Find(monster => monster.id == _info.gettedId);

    void updateGrid(MonstercustomInfo info)
    {
        // Monsters of templates 7, 7 and 9 give two rows, 7 and 9. The rows are boxed ids, which
        // onGridSelect unboxes.
        grid.fill([.. info.monsters.Select(static monster => monster.templateId).Distinct().Cast<object>()]);
        grid.clearDecorate();
        if (taken is { } chosen) grid.decorate(chosen.templateId, ITEM_DECORATER.CHECKED, true);
    }

    /// <summary>The one who was taken, or who came last.</summary>
    void selectNew(MonstercustomInfo info)
    {
        var target = info.gettedId != 0 ? taken : info.monsters.LastOrDefault();
        int row = target == null ? -1 : grid.datas.placeOf(target.templateId);
        // A mute selection does not raise onSelect, so onGridSelect is called by hand below to
        // fill the second list.
        grid.setSelectIndexMute(row);
        if (row >= 0) onGridSelect(row);
        else if (info.monsters.Count == 0) physiqueList.fill([]);
    }

    void onGridSelect(int index)
    {
        // 0 stands for no template, and onRepeatSummon refuses it.
        _curTemplateId = grid.datas![index] is int id ? id : 0;
        if (_curTemplateId == 0 || _info == null) return;
        List<object> rows = [.. _info.monsters.Where(monster => monster.templateId == _curTemplateId)];
        // While nothing is taken, one more row after the monsters offers to summon the same
        // template again.
        if (_info.gettedId == 0) rows.Add(new RepeatMonster { template = DBC.monsters[_curTemplateId], cost = repeatSummonCost });
        physiqueList.fill(rows);
        physiqueList.clearDecorate();
        if (_info.gettedId == 0)
        {
            // The last row is the repeat offer, so the newest monster stands one before it: three
            // monsters make four rows, and index 2 is selected.
            physiqueList.setSelectIndexMute(rows.Count - 2);
            // The newest photograph hangs at the end of the line.
            physiqueList.scroller?.position = new(1, 0);
        }
        else if (taken is { } chosen && rows.IndexOf(chosen) is >= 0 and var place)
        {
            physiqueList.setSelectIndexMute(place);
            physiqueList.scrollTo(place);
            physiqueList.decorate(chosen, ITEM_DECORATER.CHECKED, true);
        }
    }

    /// <summary>Heard before the list selects it, so a second touch finds the monster chosen already.</summary>
    void onPhysiqueClick(int index)
    {
        if (physiqueList.datas![index] is Monster monster)
        {
            if (physiqueList.selectedIndex == index) View.open(WINDOW_ID.MONSTER_BRIEF, monster);
        }
        else if (physiqueList.datas[index] is RepeatMonster repeat)
        {
            // The points are checked before the question, so nobody is asked to confirm a summon
            // he cannot pay for.
            if (Runtime.loopevent.getRemainPoint() < repeat.cost)
            {
                View.prompt(strutil.param(texts.not_enough_currency, texts.event_pts));
                return;
            }
            string school = strutil.param(texts.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, repeat.template.school));
            confirm(strutil.param(texts.repeat_summon_confirm, repeat.cost, strutil.param(texts.school_and_name, school, repeat.template.name)), onRepeatSummon);
        }
    }

    void onSummon()
    {
        if (!isOver()) sys.dispatch(LoopeventEvent.MC_SUMMON);
    }

    void onRepeatSummon()
    {
        if (!isOver() && _curTemplateId != 0) sys.dispatch(LoopeventEvent.MC_REPEAT_SUMMON, _curTemplateId);
    }

    /// <summary>
    /// With the repeat row selected nothing happens, since it is no Monster. There is no isOver
    /// test, because a monster may still be taken after the event.
    /// </summary>
    void onGet()
    {
        if (physiqueList.selectedData is Monster monster) confirm(texts.monster_custom_confirm_get, () => sys.dispatch(LoopeventEvent.MC_GET, monster.id));
    }
}
