/// <summary>The page of Candlewake.</summary>
public sealed class WindowXmas : FestivalWindow
{
    protected override int festivalId => DBC.clientConstants.festivalXmasId;
}
