using runtime.recount;

/// <summary>The damage to a great boss, and who has done it.</summary>
[Templated]
public sealed class WidgetSkada : Component
{
    const int heavy = 10000;
    const float heavyTime = 0.6f, usualTime = 0.4f;

    [Part] Text damageLabel;
    [Part] ToggleButton button;
    [Part] DataList rankList;
    [Part] Animator listAnim, damageAnim;

    readonly List<RecountData> datas = [];
    bool isListShow;
    int _damageValue, _curTweenId;

    protected override void onAwake() => button.onClick = toggle;

    protected override void onEnable()
    {
        reset();
        if (isListShow) showList();
    }

    protected override void onDisable() => stop();

    void stop()
    {
        if (_curTweenId != 0) Tween.kill(_curTweenId);
        _curTweenId = 0;
    }

    void toggle()
    {
        if (button.selected) showList();
        else
        {
            isListShow = false;
            listAnim.trigger("hide");
        }
    }

    void showList()
    {
        isListShow = true;
        rank();
        listAnim.trigger("show");
    }

    void rank()
    {
        rankList.fill([.. datas]);
    }

    public void reset()
    {
        stop();
        _damageValue = 0;
        datas.Clear();
        damageLabel.text = "0";
        rank();
    }

    public void refresh()
    {
        if (Runtime.recount?.current is not { } clip || clip.total.damage == _damageValue) return;
        clip.getDamageList(datas);
        float speed = Math.Max(Runtime.battle.speedScaleF, 0.1f);
        bool isHeavy = clip.total.damage - _damageValue > heavy;
        if (isHeavy)
        {
            damageAnim.speed = speed;
            damageAnim.trigger("pop");
        }
        stop();
        _curTweenId = Tween.run(_damageValue, clip.total.damage, (isHeavy ? heavyTime : usualTime) / speed, Ease.easeOutQuad,
            value => damageLabel.text = strutil.grouped((long)MathF.Round(value)), () => _curTweenId = 0);
        _damageValue = clip.total.damage;
        if (isListShow) rank();
    }
}
