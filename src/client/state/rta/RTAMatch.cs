using commdef;
using runtime.rtawatch;

namespace runtime.rta;

/// <summary>A match from the first pick on, be it played, watched or shown again.</summary>
public sealed class RTAMatch
{
    public RTA_SEASON_THEME theme;
    public RTAPlayer player1, player2;
    public long firstPickId;
    /// <summary>From whose side it is shown.</summary>
    public long viewerId;
    public bool isSpectate;
    /// <summary>Only for a match that is shown again.</summary>
    public long replayId;
    public BP_PHASE phase;
    /// <summary>Whose turn it is to pick, and the slots to be filled in it.</summary>
    public long operatingUserId;
    public Countdown remainTime = new(0);
    public List<int> pickingSlots = [];
    public RTAFormation formation1, formation2;
    /// <summary>The same by who picks first.</summary>
    public RTAFormation formationFirst, formationAfter;

    public RTAMatch() { }

    public RTAMatch(RTAReplay replay)
    {
        theme = replay.theme;
        firstPickId = replay.firstPickId;
        // Whoever has fought in it sees his own side, in whosever list he finds it.
        viewerId = replay.camp2.id == Runtime.user.id ? replay.camp2.id : replay.camp1.id;
        replayId = replay.replayId;
        player1 = new(replay.camp1);
        player2 = new(replay.camp2);
        formation1 = new(replay.camp1);
        formation2 = new(replay.camp2);
        phase = BP_PHASE.PREPARE;
        updateFirst();
    }

    public void updateFirst() =>
        (formationFirst, formationAfter) = isFirstPick(player1.userId) ? (formation1, formation2) : (formation2, formation1);

    public bool isFirstPick(long id) => id == firstPickId;
    /// <summary>He has to fill this slot now.</summary>
    public bool isPicking(long id, int slot) => phase == BP_PHASE.PICK && id == operatingUserId && pickingSlots.Contains(slot);
    public bool hasPlayer(long id) => id == player1.userId || id == player2.userId;
    public RTAPlayer getPlayer(long id) => id == player1.userId ? player1 : player2;
    public RTAFormation getFormation(long id) => id == formation1.userId ? formation1 : formation2;
    public RTAFormation getRivalFormation(long id) => id == formation1.userId ? formation2 : formation1;

    /// <summary>Both have banned and chosen a leader.</summary>
    public bool isFormationed() => formation1.isFormationed && formation2.isFormationed;
}

public sealed class RTAPlayer
{
    public long userId;
    public string name;
    public TIER tier;
    public int score;

    public RTAPlayer(pb_common.DuelPlayer message)
    {
        userId = message.UserId;
        name = message.Name;
        tier = message.Tier;
        score = message.Score;
    }
    public RTAPlayer(RTAReplayCamp camp)
    {
        userId = camp.id;
        name = camp.name;
        tier = camp.tier;
        score = camp.score;
    }
}
