using op;
using pb_user;

namespace module.service;

/// <summary>Batteries, and cards that work for some time.</summary>
public sealed partial class UserService
{
    void listenToItems()
    {
        recv<S_USE_BATTERY>(batteryHandler);
        recv<S_USE_EXP_CARD>(expCardHandler);
        recv<S_USE_UNEQUIP_CARD>(unequipCardHandler);
        recv<S_USE_CARD>(cardHandler);
    }

    public void useBattery(int count) => send(OPCODE.USER_C_USE_BATTERY, C_USE_BATTERY.CreateBuilder().SetCount(count).Build());
    public void useExpCard() => send(OPCODE.USER_C_USE_EXP_CARD, C_USE_EXP_CARD.CreateBuilder().Build());
    public void useUnequipCard() => send(OPCODE.USER_C_USE_UNEQUIP_CARD, C_USE_UNEQUIP_CARD.CreateBuilder().Build());
    public void useCard(int cardId) => send(OPCODE.USER_C_USE_CARD, C_USE_CARD.CreateBuilder().SetId(cardId).Build());

    void batteryHandler(S_USE_BATTERY message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(GetItemNotification.BATTERY_USE, message.Count);
    }

    void expCardHandler(S_USE_EXP_CARD message)
    {
        if (succeeded(message, message.Result)) tellUse(DBC.text.exp_booster, strutil.param(DBC.text.n_hour, DBC.constants.doubleExpDurationHour));
    }

    void unequipCardHandler(S_USE_UNEQUIP_CARD message)
    {
        if (succeeded(message, message.Result)) tellUse(DBC.text.free_unequip, strutil.param(DBC.text.n_hour, DBC.constants.freeUnequipDurationHour));
    }

    void cardHandler(S_USE_CARD message)
    {
        if (succeeded(message, message.Result) && DBC.usercards.TryGetValue(message.Id, out var card)) tellUse(UserHelper.getCardName(card.id), card.durationStr);
    }

    static void tellUse(string card, string duration) => View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.duration_item_used_alert, card, duration));
}
