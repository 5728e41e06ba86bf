namespace server.battle;

/// <summary>Why a command was not carried out.</summary>
enum CommandFault { none, notYourTurn, noSkill, passive, coolingDown, noTarget, deadTarget, noReserve, tiredReserve }
