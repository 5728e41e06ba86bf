namespace server.battle;

/// <summary>Why a command was not carried out.</summary>
enum CommandFault
{
    none, notYourTurn, noSkill, passive, coolingDown, noTarget, deadTarget, noReserve, tiredReserve,
    /// <summary>Somebody has swallowed the target, it hides, or somebody else wants to be attacked first.</summary>
    awayTarget, hiddenTarget, loudTarget, silenced, noPower
}
