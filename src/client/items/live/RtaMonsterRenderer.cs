/// <summary>A monster of the live duels. All that is to be seen stands in its template.</summary>
public sealed class RtaMonsterRenderer : ListItem
{
    public override void refresh() { }
}
