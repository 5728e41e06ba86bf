using pb_guildboss;
using runtime.common;

namespace module.handler;

/// <summary>Batteries, cards, and calls for new guild members.</summary>
public sealed partial class UserHandler
{
    const int batteriesAtOnce = 5;

    void listenToItems()
    {
        sys.listen(UserEvent.CHARGE_ENERGY, onChargeEnergy);
        sys.listen(UserEvent.USE_BATTERY, useBattery);
        sys.listen(UserEvent.USE_EXP_CARD, onUseExpCard);
        sys.listen(UserEvent.USE_UNEQUIP_CARD, onUseUnequipCard);
        sys.listen(UserEvent.USE_BUFF_CARD, onUseBuffCard);
        sys.listen(UserEvent.USE_GUILD_SPEAKER, onUseGuildSpeaker);
        sys.listen(UserEvent.BUY_GBOSS_ENERGY, onBuyGuildbossEnergy);
    }

    void onUseExpCard() => confirm(DBC.text.use_expbooster_confirm, Handler.make(userService.useExpCard));
    void onUseUnequipCard() => confirm(DBC.text.use_freeunequip_confirm, Handler.make(userService.useUnequipCard));
    void onUseBuffCard(int cardId) => confirm(strutil.param(DBC.text.use_buffcard_confirm, UserHelper.getCardName(cardId)), Handler.make(userService.useCard, cardId));

    void onChargeEnergy()
    {
        if (Runtime.user.battery < 1) buyEnergy();
        else useBattery(1);
    }

    static void buyEnergy() => buy(DBC.clientConstants.buyEnergyGoods, DBC.text.buy_energy_dialog);

    /// <summary>Something from the diamond shop.</summary>
    static void buy(int goodsId, string question)
    {
        var goods = DBC.diamondGoods[goodsId];
        View.open(WINDOW_ID.BUY, new BuyData
        {
            content = strutil.param(question, strutil.grouped(goods.price)),
            diamond = goods.price,
            onYes = Handler.make(sys.dispatch, ShopEvent.BUY_DIAMOND_GOODS, goods.id)
        });
    }

    void useBattery(int defaultCount) => View.open(WINDOW_ID.COUNT, new CountingData
    {
        text = strutil.param(DBC.text.use_battery_alert, Runtime.user.battery),
        min = 1,
        max = Math.Min(Runtime.user.battery, batteriesAtOnce),
        cur = Math.Min(Runtime.user.battery, defaultCount),
        onDone = doUseBattery
    });

    void doUseBattery(int count)
    {
        if (Runtime.user.energy >= Runtime.user.energyMax) confirm(strutil.param(DBC.text.max_n_cant_buy, DBC.text.energy), Handler.make(userService.useBattery, count));
        else userService.useBattery(count);
    }

    void onUseGuildSpeaker()
    {
        if (Runtime.guild is not { inGuild: true }) return;
        if (Runtime.user.guildSpeaker < 1)
        {
            promptMissing(DBC.text.guild_speaker);
            return;
        }
        string? last = Setting.gameplay.lastYell;
        View.open(WINDOW_ID.NAME, new InputData
        {
            prompt = DBC.text.enter_recruit_prompt,
            title = DBC.text.guild_recruit_desc,
            charLimit = DBC.guildConstants.yellLength,
            canClose = true,
            defaultText = string.IsNullOrEmpty(last) ? DBC.text.guild_recruit_default_content : last,
            onYes = doUseMegaphone
        });
    }

    void doUseMegaphone(string text)
    {
        if (text == "") return;
        Setting.gameplay.lastYell = text;
        Setting.gameplay.save();
        chatService.sendYell(text);
    }

    void onBuyGuildbossEnergy()
    {
        if (Runtime.gboss is not { phase: GLOBAL_PHASE.GP_WAR }) View.prompt(DBC.text.cannot_buy_during_nonbattle);
        else if (hasAllChances) View.prompt(strutil.param(DBC.text.buy_guildboss_energy_limit, DBC.guildbossConstants.attackChanceWeeklyBuyMax));
        else buyGuildbossEnergy(DBC.text.buy_guildboss_energy_dialog);
    }

    static bool hasAllChances => Runtime.gboss == null || Runtime.gboss.buyCount >= DBC.guildbossConstants.attackChanceWeeklyBuyMax;

    void buyGuildbossEnergy(string question)
    {
        var constants = DBC.guildbossConstants;
        View.open(WINDOW_ID.BUY, new BuyData
        {
            content = strutil.param(question, constants.attackChanceBuyDiamond, Runtime.gboss!.buyCount, constants.attackChanceWeeklyBuyMax),
            diamond = constants.attackChanceBuyDiamond,
            onYes = Handler.make(guildbossService.buyChance)
        });
    }
}
