using runtime.common;

namespace module.handler;

/// <summary>
/// Whoever finds the player short of something says so, and only here it is decided what he is offered: a way to get it, or
/// a word about it.
/// </summary>
public sealed partial class UserHandler
{
    void listenToShortages()
    {
        sys.listen(UserEvent.INSUFFICIENT_DIAMOND, onInsufficientDiamond);
        sys.listen(UserEvent.INSUFFICIENT_GOLD, onInsufficientGold);
        sys.listen(UserEvent.INSUFFICIENT_GLORY, onInsufficientGlory);
        sys.listen(UserEvent.INSUFFICIENT_GPTS, onInsufficientGuildPoints);
        sys.listen(UserEvent.INSUFFICIENT_TOKEN, onInsufficientToken);
        sys.listen(UserEvent.INSUFFICIENT_RTAPTS, onInsufficientRtaPoints);
        sys.listen(UserEvent.INSUFFICIENT_LUCKYCHARM, onInsufficientLuckycharm);
        sys.listen(UserEvent.INSUFFICIENT_SCROLL, onInsufficientScroll);
        sys.listen(UserEvent.INSUFFICIENT_ACTIVEPOINT, onInsufficientActivepoint);
        sys.listen(UserEvent.INSUFFICIENT_EXPBOTTLE, onInsufficientExpbottle);
        sys.listen(UserEvent.INSUFFICIENT_ESSENCE, onInsufficientEssence);
        sys.listen(UserEvent.INSUFFICIENT_FLASHPOINT, onInsufficientFlashpoint);
        sys.listen(UserEvent.INSUFFICIENT_FESTIVAL_KEY, onInsufficientFestivalKey);
        sys.listen(UserEvent.INSUFFICIENT_FESTIVAL_POINT, onInsufficientFestivalPoint);
        sys.listen(UserEvent.PUNISH_DIAMOND, onPunishDiamond);

        sys.listen(UserEvent.INSUFFICIENT_ENERGY, onInsufficientEnergy);
        sys.listen(UserEvent.INSUFFICIENT_REPEAT_ENERGY, onInsufficientRepeatEnergy);
        sys.listen(UserEvent.INSUFFICIENT_INVITATION, onInsufficientInvitation);
        sys.listen(UserEvent.INSUFFICIENT_SLOT, onInsufficientSlot);
        sys.listen(UserEvent.INSUFFICIENT_GBOSS_ENERGY, onInsufficientGbossEnergy);
        sys.listen(UserEvent.INSUFFICIENT_LOOTCOUNT, onInsufficientLootcount);
        sys.listen(UserEvent.INSUFFICIENT_RUNEBAG, onInsufficientRunebag);
        sys.listen(UserEvent.INSUFFICIENT_RELICBAG, onInsufficientRelicbag);
    }

    static void promptShortage(string what) => View.prompt(strutil.param(DBC.text.not_enough_currency, what));
    static void alertShortage(string? what) => View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.not_enough_currency, what));
    static void promptMissing(string what) => View.prompt(strutil.param(DBC.text.not_enough_items, what));
    static void alertMissing(string? what) => View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.not_enough_items, what));

    void onInsufficientDiamond() => promptShortage(DBC.text.diamond);
    void onInsufficientGold() => promptShortage(DBC.text.gold);
    void onInsufficientGlory() => promptShortage(DBC.text.glory);
    void onInsufficientGuildPoints() => promptShortage(DBC.text.guild_pts);
    void onInsufficientToken() => promptShortage(DBC.text.event_token);
    void onInsufficientRtaPoints() => promptShortage(DBC.text.rta_pts);
    void onInsufficientLuckycharm() => promptMissing(DBC.text.luckycharm);
    void onInsufficientScroll(int scrollId) => promptMissing(DBC.scrolls[scrollId].name);
    void onInsufficientActivepoint() => alertShortage(DBC.text.event_pts);
    void onInsufficientExpbottle() => alertMissing(DBC.text.expbottle);
    void onInsufficientEssence(int essenceId) => alertMissing(DBC.essences[essenceId].name);
    void onInsufficientFlashpoint(int eventId) => alertShortage(DBC.flashevents[eventId].pointName);
    void onInsufficientFestivalKey(int festivalId) => alertMissing(DBC.festivals[festivalId].keyName);
    void onInsufficientFestivalPoint(int festivalId) => alertShortage(DBC.festivals[festivalId].pointName);
    void onPunishDiamond() => View.open(WINDOW_ID.ALERT, DBC.text.minus_diamond_cant_battle);

    /// <summary>Energy is counted in tenths, also what is missing.</summary>
    static int getBatteryCount(int needEnergy)
    {
        int tenths = DBC.constants.batteryDecienergy;
        return (needEnergy + tenths - 1) / tenths;
    }

    void onInsufficientEnergy(int needEnergy)
    {
        if (Runtime.user.battery < 1) buyEnergy();
        else choose(DBC.text.select_recharge_energy_method, toShop, toBattery(needEnergy));
    }

    void onInsufficientRepeatEnergy(int count, int needEnergy, Handler battle)
    {
        string question = strutil.param(DBC.text.repeat_energy_alert, count);
        var directly = new SelectionDataItem { label = DBC.text.directly_battle, color = BUTTON_COLOR.BLUE, handler = battle };
        if (Runtime.user.battery < 1) choose(question, toShop, directly);
        else choose(question, toShop, toBattery(needEnergy), directly);
    }

    static SelectionDataItem toShop => new() { label = DBC.text.go_to_shop, color = BUTTON_COLOR.YELLOW, handler = Handler.make(buyEnergy) };

    SelectionDataItem toBattery(int needEnergy) =>
        new() { label = DBC.text.use_battery, color = BUTTON_COLOR.BLUE, handler = Handler.make(useBattery, getBatteryCount(needEnergy)) };

    static void choose(string question, params SelectionDataItem[] ways) =>
        View.open(WINDOW_ID.SELECTION, new SelectionData { content = question, hasClose = true, items = ways });

    void onInsufficientInvitation() => buy(DBC.clientConstants.buyInvitationGoods, DBC.text.buy_invitation_dialog);

    void onInsufficientSlot()
    {
        var constants = DBC.monsterConstants;
        if (Runtime.monster.bagBuyCount >= constants.bagBuyCountMax) View.prompt(DBC.text.monster_slot_full);
        else
            View.open(WINDOW_ID.BUY, new BuyData
            {
                content = strutil.param(DBC.text.insufficient_slot_buy_dialog, strutil.grouped(constants.bagBuyCostGold), constants.bagBuySlots),
                gold = constants.bagBuyCostGold,
                onYes = Handler.make(monsterService.buyBag)
            });
    }

    void onInsufficientGbossEnergy()
    {
        if (hasAllChances) promptShortage(DBC.text.gboss_energy);
        else buyGuildbossEnergy(DBC.text.insufficient_guildboss_energy_dialog);
    }

    void onInsufficientLootcount() => confirm(DBC.text.loot_count_limit, Handler.make(View.open, WINDOW_ID.LOOT, (object?)Runtime.loot.boxes));
    void onInsufficientRunebag() => confirm(DBC.text.runebag_count_limit_confirm, Handler.make(View.open, WINDOW_ID.INVENTORY, (object?)null));
    void onInsufficientRelicbag() => confirm(DBC.text.relicbag_count_limit_confirm, Handler.make(View.open, WINDOW_ID.INVENTORY, (object?)null));
}
