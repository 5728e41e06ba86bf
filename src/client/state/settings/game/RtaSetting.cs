namespace setting.game;

public sealed class RtaSetting : RoamingData
{
    /// <summary>Favourite monsters for the real-time arena, in the order chosen.</summary>
    public List<int> favs = [];
}
