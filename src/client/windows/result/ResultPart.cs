using runtime.battle;

/// <summary>A part of the result. All of them tell of the battle that has just ended.</summary>
[Templated]
public abstract class ResultPart : WindowPart<WindowResult>
{
    protected static Data battle => Runtime.battle;
    protected static BattleInfo info => Runtime.battle.info;
}
