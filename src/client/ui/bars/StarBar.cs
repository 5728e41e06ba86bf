/// <summary>The stars of a monster in two rows: those that it has, and those that it has awakened.</summary>
[Templated]
public sealed class StarBar : Component
{
    [Part] Box[] stars1, stars2;
    [Part] HorizontalGroup bar1, bar2;

    public void setStar(int star1, int star2)
    {
        for (int i = 0; i < stars1.Length; i++) (stars1[i].active, stars2[i].active) = (i < star1, i < star2);
        bar1.layout();
        bar2.layout();
    }
}
