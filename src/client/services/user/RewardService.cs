using op;
using pb_reward;
using runtime.reward;

namespace module.service;

/// <summary>Rewards for coming back, for coupons and links, and the ends of seasons. The hall shows what waits.</summary>
public sealed class RewardService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_SIEGE_TALLY>(siegeTallyHandler);
        recv<S_GUILDWAR_TALLY>(guildwarTallyHandler);
        recv<S_ARENA_TALLY>(arenaTallyHandler);
        recv<S_RTA_TALLY>(rtaTallyHandler);
        recv<S_GUILDBOSS_TALLY>(guildbossTallyHandler);
        recv<S_CHECKIN>(checkinHandler);
        recv<S_PUNCHIN>(punchinHandler);
        recv<S_COUPON_REDEEM>(couponRedeemHandler);
        recv<S_ACCOUNT_BIND_REWARD>(accountBindRewardHandler);
        recv<S_GET_URL_REWARD>(getUrlRewardHandler);
        recv<S_CHECKIN_COLLECT>(checkinCollectHandler);
    }

    public void redeem(string code) => send(OPCODE.REWARD_C_COUPON_REDEEM, C_COUPON_REDEEM.CreateBuilder().SetCode(code).Build());
    public void checkin(int id, int day) => send(OPCODE.REWARD_C_CHECKIN_COLLECT, C_CHECKIN_COLLECT.CreateBuilder().SetId(id).SetDay(day).Build());
    public void getUrlReward(int id) => send(OPCODE.REWARD_C_GET_URL_REWARD, C_GET_URL_REWARD.CreateBuilder().SetId(id).Build());

    /// <summary>For an account that is linked. The website vouches for it.</summary>
    public void getLinkReward(long utc, string token) =>
        send(OPCODE.REWARD_C_ACCOUNT_BIND_REWARD, C_ACCOUNT_BIND_REWARD.CreateBuilder().SetUtc(utc).SetToken(token).Build());

    void initHandler(S_INIT message)
    {
        var state = Runtime.reward = new() { accountLinkClaimed = message.AccouintLinkClaimed, punchin = message.HasPunchin ? new(message.Punchin) : null };
        state.claimedUrlRewards.AddRange(message.UrlRewardClaimedList);
        add(message.CheckinList);
        if (message.HasArenaTally) state.arena = new(message.ArenaTally);
        if (message.HasRtaTally) state.rta = new(message.RtaTally);
        if (message.HasGuildwarTally) state.gwar = new(message.GuildwarTally);
        if (message.HasSiegeTally) state.siege = new(message.SiegeTally);
        if (message.HasGuildbossTally) state.guildboss = new(message.GuildbossTally);
    }

    static void add(IReadOnlyList<Checkin> events)
    {
        foreach (var checkin in Received.read(events, static checkin => new CheckinInfo(checkin))) Runtime.reward.checkins[checkin.id] = checkin;
    }

    void arenaTallyHandler(S_ARENA_TALLY message)
    {
        Runtime.reward.arena = new(message.Result);
        tell(ArenaNotification.TALLY_RESULT);
    }

    void rtaTallyHandler(S_RTA_TALLY message)
    {
        Runtime.reward.rta = new(message.Result);
        tell(RTANotification.TALLY_RESULT);
    }

    void guildwarTallyHandler(S_GUILDWAR_TALLY message)
    {
        Runtime.reward.gwar = new(message.Result);
        tell(GwarNotification.TALLY_RESULT);
    }

    void siegeTallyHandler(S_SIEGE_TALLY message)
    {
        Runtime.reward.siege = new(message.Result);
        tell(SiegeNotification.TALLY_RESULT);
    }

    void guildbossTallyHandler(S_GUILDBOSS_TALLY message)
    {
        Runtime.reward.guildboss = new(message.Result);
        tell(GbossNotification.TALLY_RESULT);
    }

    static void tell(string notification)
    {
        sys.dispatch(notification);
        sys.dispatch(GameEvent.CHECK_SCHEDULE);
    }

    void checkinHandler(S_CHECKIN message)
    {
        add(message.CheckinList);
        sys.dispatch(GameEvent.CHECK_SCHEDULE);
    }

    void punchinHandler(S_PUNCHIN message)
    {
        if (message.HasPunchin) Runtime.reward.punchin = new(message.Punchin);
        sys.dispatch(GameEvent.CHECK_SCHEDULE);
    }

    void couponRedeemHandler(S_COUPON_REDEEM message)
    {
        if (succeededOrAlert(message, message.Result)) View.open(WINDOW_ID.ALERT, DBC.text.coupon_use_success);
    }

    void accountBindRewardHandler(S_ACCOUNT_BIND_REWARD message)
    {
        if (!succeeded(message, message.Result)) return;
        Runtime.reward.accountLinkClaimed = true;
        sys.dispatch(GetItemNotification.BIND_ACCOUNT);
    }

    void getUrlRewardHandler(S_GET_URL_REWARD message)
    {
        if (!succeeded(message, message.Result) || !message.HasId) return;
        Runtime.reward.claimedUrlRewards.Add(message.Id);
        sys.dispatch(GetItemNotification.URL_REWARD, message.Id);
    }

    void checkinCollectHandler(S_CHECKIN_COLLECT message)
    {
        if (!succeeded(message, message.Result) || Runtime.reward.getCheckin(message.Id) is not { } checkin) return;
        checkin.collectedDays.Add(message.Day);
        sys.dispatch(RewardNotification.CHECKIN_UPDATE);
        sys.dispatch(GetItemNotification.CHECKIN, message.Id, message.Day);
    }
}
