namespace server.battle;

/// <summary>
/// What can be said of a fighter, in the order in which clients show it: whatever comes earlier here than the last word needs an
/// <see cref="Outcome"/> of its own.
/// </summary>
enum MarkKind
{
    burnt, regrown, buffsLost, debuffsLost, gained,
    /// <summary>A passive skill of its own speaks up, or one of somebody else does something to it.</summary>
    triggered, touched,
    shielded, untouchable, dodged,
    struck, critical, glancing, extra, guarded, linked, healed, drunk,
    resisted, refused, immune, hastened, delayed,
    extraTurn, answers, givesUp, healPrevented, endured, cooldownsRaised, cooldownsLowered, lengthened, shortened,

    exploded,
    /// <summary>Hurt by nobody.</summary>
    worn,
    died, revived, dropped, droppedScroll, reflected, poisoned, scorched, frostbitten,

    changed, lost, reshaped, recovering, stacked,
    staysDown, escorted, outright, stuck, stunRune, answerRune, echoRune, cooldownRune
}
