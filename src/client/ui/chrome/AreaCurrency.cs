using static CURRENCY_TYPE;

/// <summary>A row of boxes, each for one kind of currency. It hears of what the player's record says; of the rest its owner knows.</summary>
[Templated]
public sealed class AreaCurrency : Component
{
    public CURRENCY_TYPE[] types = [];
    public int[] currencyParams = new int[4];

    [Part] CurrencyBox[]? boxes;

    protected override void onEnable()
    {
        boxes ??= [.. node.below<CurrencyBox>()];
        restyle();
        sys.listen(UserNotification.UPDATE, update);
    }

    protected override void onDisable() => sys.unlistenOf(this);

    public void setStyle(CURRENCY_TYPE type1, CURRENCY_TYPE type2, CURRENCY_TYPE type3, CURRENCY_TYPE type4)
    {
        types = [type1, type2, type3, type4];
        restyle();
    }

    public void setStyle(int index, CURRENCY_TYPE type)
    {
        if (index < 0 || index >= types.Length) return;
        types[index] = type;
        restyle();
    }

    public void setParam(int p1, int p2, int p3, int p4) => currencyParams = [p1, p2, p3, p4];

    public void changeParam(int index, int param)
    {
        if (index >= 0 && index < currencyParams.Length) currencyParams[index] = param;
    }

    void restyle()
    {
        for (int i = 0; i < (boxes?.Length ?? 0); i++)
        {
            var (box, type) = (boxes![i], i < types.Length ? types[i] : NONE);
            // Nobody has heard of the arena yet.
            bool early = type == INVITATION && Runtime.newbie?.isContentOpen(commdef.DIALOG_OPEN_FUNCTION.DOF_ARENA) == false;
            box.node.active = type != NONE && !early;
            if (!box.node.active) continue;
            int param = currencyParams.ElementAtOrDefault(i);
            box.setType(type, param);
            if (CurrencyTexts.icon(type, param) is { } icon) box.setIcon(icon);
        }
    }

    public void update()
    {
        for (int i = 0; i < Math.Min(boxes?.Length ?? 0, types.Length); i++)
            if (types[i] != NONE) show(boxes![i], types[i], currencyParams.ElementAtOrDefault(i));
    }

    static void show(CurrencyBox box, CURRENCY_TYPE type, int param)
    {
        var user = Runtime.user;
        switch (type)
        {
            case ENERGY:
                box.setValue(user.energy);
                box.setMaxValue(user.energyMax);
                break;
            case INVITATION_RTA: showDuelInvitations(box); break;
            case ENERGY_GWAR: allow(box, Runtime.gwar?.getRemainToken() ?? 0, DBC.gwarConstants.attackChanceMax); break;
            case ENERGY_SIEGE: allow(box, Runtime.siege?.getRemainToken() ?? 0, DBC.siegeConstants.siegeEnergyMax); break;
            case ENERGY_GUILDBOSS: allow(box, Runtime.gboss?.remainChance ?? 0, DBC.guildbossConstants.attackChanceWeekly); break;
            case MOSNTER: limit(box, Runtime.monster.bag.Count, Runtime.monster.bag.capacity); break;
            case INVITATION: limit(box, user.invitation, DBC.constants.invitationMax); break;
            case INVITATION_AIA: limit(box, Runtime.aiarena.invitation, DBC.aiarenaConstants.rivalCount); break;
            case RUNE_SLOT: limit(box, Runtime.rune.bag.count, DBC.runeConstants.bagCapacity); break;
            case RELIC_SLOT: limit(box, Runtime.relic.bag.count, DBC.relicConstants.bagCapacity); break;
            case FESTIVAL_KEY when param != 0:
                var festival = Runtime.festival?.getFestival(param);
                limit(box, festival?.key ?? 0, festival == null ? 0 : DBC.festivals[param].keyMax);
                break;
            case INVITATION_RTA_LESSER: break;
            default: box.setValue(amount(type, param)); break;
        }
    }

    static void limit(CurrencyBox box, int value, int most)
    {
        box.setValue(value);
        box.setMaxValue(most);
    }

    static void allow(CurrencyBox box, int value, int allowance)
    {
        box.setValue(value);
        box.setInitValue(allowance);
    }

    /// <summary>When the usual invitations are used up, the lesser ones take their place.</summary>
    static void showDuelInvitations(CurrencyBox box)
    {
        bool lesser = Runtime.rtaInitialized && Runtime.rta.invitation < 1;
        box.setType(lesser ? INVITATION_RTA_LESSER : INVITATION_RTA, 0);
        box.setIcon(lesser ? Config.sprite.iconRTAInvitationLesser : Config.sprite.iconRTAInvitation);
        limit(box, !Runtime.rtaInitialized ? 0 : lesser ? Runtime.rta.invitationLesser : Runtime.rta.invitation,
            lesser ? DBC.rtaConstants.weeklyLesserCoin : DBC.rtaConstants.weeklyCoin);
    }

    static int amount(CURRENCY_TYPE type, int param)
    {
        var (user, ids) = (Runtime.user, DBC.clientConstants);
        return type switch
        {
            GOLD => user.gold,
            DIAMOND => user.diamond,
            GLORY_ARENA => user.glory,
            GLORY_GUILD => user.guildpoint,
            GLORY_RTA => user.rtapoint,
            GLORY_AIA => Runtime.aiarena?.point ?? 0,
            LOOPEVENT_TOKEN => user.token,
            LOOPEVENT_POINT => Runtime.loopevent?.getRemainPoint() ?? 0,
            LUCKYCHARM => user.luckycharm,
            EXPBOTTLE => user.expBottleCount,
            VOUCHER => Runtime.payment.vouchers.Values.Sum(static ticket => ticket.count),
            STONE_AMPLIFIER => Runtime.stone.amplifiers.Values.Sum(static stone => stone.count),
            STONE_CONVERTER => Runtime.stone.converters.Values.Sum(static stone => stone.count),
            STONE_RESETER => Runtime.stone.reseters.Values.Sum(static stone => stone.count),
            STONE_REFORGER => Runtime.stone.reforgers.Values.Sum(static stone => stone.count),
            ESSENCE_NAT5 => Runtime.craft.getEssenceCount(ids.nat5EssenceId),
            ESSENCE_NAT4 => Runtime.craft.getEssenceCount(ids.nat4EssenceId),
            ESSENCE_LD => Runtime.craft.getEssenceCount(ids.ldEssenceId),
            FLASHPOINT => Runtime.flashevent?.getEvent(param)?.point ?? 0,
            FESTIVAL_POINT => Runtime.festival?.getFestival(param)?.pointRemain ?? 0,
            _ => 0,
        };
    }
}
