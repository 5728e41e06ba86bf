using System.Globalization;
using pb_rtawatch;
using runtime.rta;
using runtime.rtawatch;

/// <summary>What somebody is like in live duels, as a star with five rays.</summary>
public sealed class WindowRtaprofile : WindowBase
{
    const int usualTurns = 8, scale = 10;
    const float paceWeight = 1.5f;

    [Part] Text levelLabel, nameLabel, scoreLabel;
    [Part] TierStar currentTier, bestTier;
    [Part] DataListVirtual monsterList, recordList;
    [Part] RadarMap radarMap;
    [Part] Button radarBtn, followBtn;
    [Part] Node waitObj, followedObj;

    PlayerSeasonalProfile? profile;

    protected override void onAwake()
    {
        base.onAwake();
        followBtn.onClick = () => sys.dispatch(RTAEvent.FOLLOW_USER, profile!.id);
    }

    protected override void onOpen()
    {
        profile = initParam as PlayerSeasonalProfile;
        if (profile == null) return;
        levelLabel.text = strutil.param(DBC.text.lv_n, profile.level);
        nameLabel.text = profile.name;
        scoreLabel.text = profile.score.ToString(CultureInfo.InvariantCulture);
        currentTier.setTier(profile.tier);
        bestTier.setTier(profile.bestTier);
        monsterList.fill(profile.monsters);
        float[] rays = [.. measure(profile).Select(static value => Math.Clamp(value, 0, 1))];
        radarMap.update(rays[0], rays[1], rays[2], rays[3], rays[4]);
        radarBtn.tooltip = new() { position = TOOLTIP_POSITION.RIGHT, text = strutil.format(DBC.text.rta_radar_desc, [.. rays.Select(static value => (value * scale).ToString("F1", CultureInfo.InvariantCulture))]) };
        recordList.fill([]);
        onFavChange();
        waitObj.active = true;
        sys.dispatch(RTAEvent.GET_REPLAY_LIST_BY_USER, profile.id);
    }

    /// <summary>Depth, versatility, aggressiveness, thinking, activity.</summary>
    static float[] measure(PlayerSeasonalProfile profile)
    {
        var (battle, rules) = (DBC.rtaBattleConstants, DBC.rtaConstants);
        // On the first day of a season no whole day has passed.
        int days = Math.Max(1, Runtime.rta.season?.seasonDays ?? 1);
        return
        [
            (float)profile.collectMonsterCount / DBC.collectableMonsterCount,
            curve((float)profile.pickMonsterCount / rules.pickVersatilityThreshold),
            1 - curve(paceWeight * Math.Max(profile.avgTurnPerBattle - usualTurns, 0) / battle.turnMax),
            (float)(battle.instructionMs - profile.avgMsPerTurn) / battle.instructionMs,
            curve((float)profile.totalBattle / days / rules.weeklyCoin),
        ];
    }

    /// <summary>Rises quickly at first, and never quite reaches 1.</summary>
    static float curve(float part) => 1 - MathF.Pow(1.02f, 232 - 105 * part) / 100;

    public void updateReplays(RTAReplaysCache cache)
    {
        if (cache.source != REPLAY_SOURCE.RS_USER || cache.userId != profile?.id) return;
        recordList.fill(cache.list);
        waitObj.active = false;
    }

    public void onFavChange()
    {
        if (profile == null) return;
        bool isOther = profile.id != Runtime.user.id, isFollowed = Runtime.rtawatch.isFav(profile.id);
        (followBtn.node.active, followedObj.active) = (isOther && !isFollowed, isOther && isFollowed);
    }
}
