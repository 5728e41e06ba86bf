/*
 * Shows one CheckinInfo as a strip of rewards and sends a click on as an event or opens the item's
 * help. The remaining time is written by update and by a repeating call that lives only while the
 * component is enabled. collect claims nothing; it plays the animation of a day.
 */
using dbc;
using runtime.reward;

/// <summary>A guest book: what it promises, and a strip of days.</summary>
[Templated]
public sealed class CheckinGroup : Component
{
    [Part] Button closeBtn;
    [Part] Text titleLabel;
    [Part] Text? descLabel, requireLabel, timeLabel;
    [Part] DataListVirtual itemList;

    CheckinInfo? _data;

    protected override void onAwake()
    {
        (itemList.onClick, itemList.onKeep) = (onItemClick, onItemKeep);
        closeBtn.onClick = onCloseClick;
    }

    protected override void onEnable() => every(0, 1, updateRemain);
    protected override void onDisable() => cancel(updateRemain);

    static void onCloseClick() => sys.dispatch(CheckinEvent.QUIT);

    public void update(CheckinInfo checkin)
    {
        _data = checkin;
        var template = checkin.template;
        titleLabel.text = template.name;
        descLabel?.text = template.description;
        requireLabel?.node.active = Runtime.user.level < template.requireLevel;
        requireLabel?.text = strutil.param(DBC.text.checkin_require_level, template.requireLevel);
        updateRemain();
        itemList.fill(template.rewards ?? []);
        itemList.scrollTo(checkin.getFirstIndex());
    }

    void updateRemain()
    {
        // The repeating call may come before update has given any data. Less than one second left
        // counts as ended.
        if (_data != null) timeLabel?.text = _data.endTime.remainSecond < 1 ? DBC.text.ended : $"{DBC.text.remain_time} {timeutil.D_H_M(_data.endTime.remainSecond)}";
    }

    public void collect(int day)
    {
        if (_data?.template.rewards?.Find(reward => reward.day == day) is { } reward) itemList.trigger(reward, Trigger.Play);
    }

    void onItemClick(int row)
    {
        if (itemList.datas?[row] is not CheckinReward reward) return;
        // On day 3 with day 2 claimed, a click on day 2 or 4 opens the help, one on an unclaimed
        // day 1 or 3 asks to collect.
        if (reward.day > _data!.day || _data.dayClaimed(reward.day)) onItemKeep(row);
        else sys.dispatch(CheckinEvent.COLLECT, reward.id, reward.day);
    }

    void onItemKeep(int row) => View.open(WINDOW_ID.ITEMHELP, itemList.datas![row]);
}
