using module.service;
using runtime.rune;

namespace module.handler;

/// <summary>Puts runes on and off, and asks before gold is spent.</summary>
public sealed partial class RuneHandler : HandlerBase
{
    [Inject] readonly RuneService service = null!;

    public override void start()
    {
        sys.listen(RuneEvent.MANAGE, onRuneManage);
        sys.listen(RuneEvent.UNEQUIP, onUnequip);
        sys.listen(RuneEvent.EQUIP, onEquip);
        sys.listen(RuneEvent.REMOVE_NEW, onRemoveNewMark);
        sys.listen(RuneEvent.MARK, onMark);
        sys.listen(RuneNotification.CHECK_ALL_LOCK, checkAllRuneLocks);
        listenToSales();
        listenToStones();
    }

    void onRuneManage(int monsterId, int[] runeIds) => service.manage(monsterId, runeIds);
    void onMark(int runeId, int mark) => service.mark(runeId, mark);

    void onRemoveNewMark(Rune rune)
    {
        if (!rune.isNew) return;
        rune.isNew = false;
        sys.dispatch(RuneNotification.UPDATE, rune);
    }

    /// <summary>The tutorial needs the player's first runes.</summary>
    static bool isPrevented()
    {
        bool prevented = Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_RUNE_SELL_DESTROY_UNEQUIP);
        if (prevented) GuideManager.guideBoard?.shake();
        return prevented;
    }

    void onUnequip(Rune rune)
    {
        if (isPrevented()) return;
        int price = rune.unequipPrice;
        if (Runtime.user.gold < price) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else if (price < 1) service.unequip(rune.id);
        else confirm(strutil.param(DBC.text.remove_cost_prompt, strutil.grouped(price)), Handler.make(service.unequip, rune.id));
    }

    /// <summary>A rune that is in the way comes off, which costs as much as taking it off alone.</summary>
    void onEquip(Rune rune, int monsterId)
    {
        if (Runtime.monster.get(monsterId) is not { } monster) return;
        int price = monster.runes.GetValueOrDefault(rune.slot)?.unequipPrice ?? 0;
        if (price < 1) service.equip(rune.id, monsterId);
        else confirm(strutil.param(DBC.text.unequip_cur_rune_dialog, strutil.grouped(price)), Handler.make(checkEquipCost, rune.id, monsterId, price));
    }

    void checkEquipCost(int runeId, int monsterId, int cost)
    {
        if (Runtime.user.gold < cost) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else service.equip(runeId, monsterId);
    }

    /// <summary>After the login, and after each change of the plans: runes that some plan needs know it.</summary>
    internal void checkAllRuneLocks()
    {
        foreach (var rune in Runtime.rune.all.dict.Values) rune.presetId = 0;
        foreach (var preset in Setting.runePreset.list)
            foreach (int id in preset.runes)
                if (Runtime.rune.all.get(id) is { } rune) rune.presetId = preset.id;
    }
}
