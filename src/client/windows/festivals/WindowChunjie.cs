/// <summary>The page of the Lantern Fair.</summary>
public sealed class WindowChunjie : FestivalWindow
{
    protected override int festivalId => DBC.clientConstants.festivalChunjieId;
}
