using commdef;
using dbc;

namespace server.battle;

/// <summary>How a battle is fought, where it differs from the usual.</summary>
sealed record Rules
{
    public static readonly Rules usual = new();

    /// <summary>The camps whose fighters wait for a command; the others decide for themselves.</summary>
    public IReadOnlyCollection<int> choosing { get; init; } = [1];

    /// <summary>Nobody looks at the same enemies for five minutes. Turns count anew for a new team. The help names the number.</summary>
    public int mostTurns { get; init; } = 200;
    /// <summary>The same for the turns of the first camp alone.</summary>
    public int mostOwnTurns { get; init; } = int.MaxValue;
    /// <summary>Who wins when they are over; 0 for nobody.</summary>
    public int winnerAtLimit { get; init; } = 2;

    /// <summary>While somebody stands in these first places, blows at one target go there, and nobody closes the ranks; 0 without lines.</summary>
    public int frontLine { get; init; }

    /// <summary>Where giants hold on their way to the end, in percent of their HP.</summary>
    public IReadOnlyList<int> phases { get; init; } = [];

    /// <summary>What is found there, of which strong enemies drop a part as soon as they fall.</summary>
    public int gold { get; init; }

    /// <summary>The chance that one of the small enemies drops a scroll, in 1/10000.</summary>
    public int scrollRate { get; init; }

    /// <summary>Turns of a camp until it may call in its reserve again.</summary>
    public int swapCooldown { get; init; }

    public RTA_SEASON_THEME theme { get; init; }

    /// <summary>What some battles give to one or both camps.</summary>
    public CampModifier? modifier { get; init; }

    /// <summary>1 if the school of the first beats that of the second, -1 if it is beaten, 0 for all others.</summary>
    public int advantage(Fighter one, Fighter other)
    {
        var (school, against) = (one.template.school, other.template.school);
        if (theme == RTA_SEASON_THEME.RST_SCHOOL_INVERSE) (school, against) = (against, school);
        return MonsterHelper.isAdventage(school, against) ? 1 : MonsterHelper.isDisadventage(school, against) ? -1 : 0;
    }
}
