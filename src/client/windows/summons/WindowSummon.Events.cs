using runtime.flashevent;

/// <summary>What events add to some scrolls: the monsters of the week, a better chance for a family, or wishes.</summary>
public sealed partial class WindowSummon
{
    [Part] Node exclusiveGroup, boostGroup, wishGroup;
    [Part] DataListVirtual exclusiveGrid, wish5List, wish4List;
    [Part] Text exclusiveLabel, boostTitleLabel, boostDescLabel, boostTimeLabel, wishTitleLabel, wishDescLabel, wishTimeLabel;
    [Part] Image boostBanner, wishBanner;
    [Part] Button helpBtn, wishEditBtn;
    [Part] ToggleButton boostBtn;

    FlashEventVO? _boostEvent, _wishEvent;

    void bindEvents()
    {
        helpBtn.onClick = exclusivePanel.popup;
        boostBtn.onClick = onBoostToggle;
        wishEditBtn.onClick = onSelectWishlist;
        exclusiveGrid.onItemClick = wish5List.onItemClick = wish4List.onItemClick = onOfferedMonster;
    }

    void onOfferedMonster(object? template)
    {
        if (template is int id) showBrief(id);
    }

    public void refreshExclusive()
    {
        show(exclusiveGrid, Runtime.summon.getCurExclusive()?.monsters ?? []);
        exclusivePanel.refresh();
        showTimes();
    }

    static FlashEventVO? find(Predicate<FlashEventVO> wanted) => Runtime.flashevent?.eventDict.Values.FirstOrDefault(flash => !flash.endTime.expired && wanted(flash));

    public void refreshBoost() => checkBoost();

    void checkBoost()
    {
        boostGroup.active = false;
        if (curScroll is not { poolId: < 1, isSpecial: false, isWish: false }) return;
        _boostEvent = find(static flash => flash.template.boostId > 0);
        if (_boostEvent == null || !DBC.summonBoosts.TryGetValue(_boostEvent.template.boostId, out var boost)) return;
        if (boost.maxTimes > 0 && Runtime.summon.boostTimes >= boost.maxTimes) return;
        boostGroup.active = true;
        boostTitleLabel.text = boost.name;
        boostDescLabel.text = strutil.param(boost.maxTimes == 0 ? DBC.text.boost_summon_desc : DBC.text.boost_summon_desc_limit, boost.getNames(DBC.text.both),
            boost.multiplier + 1, boost.maxTimes);
        boostBanner.sprite = Atlas.getSprite(boost.banner);
        boostBtn.selected = Setting.user.boostFEId == _boostEvent.id;
        boostBanner.grey = !boostBtn.selected;
        showTimes();
    }

    void onBoostToggle()
    {
        boostBanner.grey = !boostBtn.selected;
        Setting.user.boostFEId = boostBtn.selected ? _boostEvent?.id ?? 0 : 0;
        Setting.user.save();
    }

    public void refreshWish() => checkWish();

    void checkWish()
    {
        if (curScroll is not { isWish: true })
        {
            wishGroup.active = false;
            return;
        }
        _wishEvent = null;
        var wishes = Runtime.summon.wishlist;
        if (wishes == null) _wishEvent = find(static flash => flash.template.wishlistId > 0);
        wishGroup.active = wishes != null || _wishEvent != null;
        if (!wishGroup.active) return;
        var row = DBC.summonWishlists[wishes?.id ?? _wishEvent!.template.wishlistId];
        wishTitleLabel.text = row.name;
        wishDescLabel.text = wishes == null ? "" : strutil.param(DBC.text.wish_summon_desc, row.multiplier + 1);
        (wishBanner.node.active, wishEditBtn.node.active) = (wishes == null, wishes == null);
        if (wishes == null) wishBanner.sprite = Atlas.getSprite(row.banner);
        foreach (var (list, star) in ((DataListVirtual, int)[])[(wish5List, 5), (wish4List, 4)])
        {
            show(list, wishes?.getStarList(star) ?? []);
            list.node.active = list.length > 0;
        }
        showTimes();
    }

    void onSelectWishlist()
    {
        if (_wishEvent != null) View.open(WINDOW_ID.WISHLIST, _wishEvent.template.wishlistId);
    }

    void tickTimer()
    {
        showTimes();
        if (_boostEvent?.endTime.remainSecond < 1) checkBoost();
        if (_wishEvent?.endTime.remainSecond < 1) checkWish();
    }

    void showTimes()
    {
        exclusiveLabel.text = left(Runtime.summon.exclusiveTime);
        boostTimeLabel.text = left(_boostEvent?.endTime);
        wishTimeLabel.text = Runtime.summon.wishlist == null ? left(_wishEvent?.endTime) : "";
    }

    static string left(Countdown? time) => time is { expired: false } ? $"{DBC.text.remain_time} {timeutil.D_H_M(time.remainSecond)}" : "";
}
