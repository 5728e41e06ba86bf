/// <summary>How many battles may follow each other by themselves.</summary>
public static class MultiBattles
{
    public static int count(int level) =>
        DBC.constants.defaultMultibattleCount + (DBC.multibattleLevels.TryGetValue(level, out var reached) ? reached.addCount : 0);
}
