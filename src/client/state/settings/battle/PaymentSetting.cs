namespace setting.battle;

public sealed class PaymentSetting : RoamingData
{
    /// <summary>Numbers of the offers that the player has seen; all others show as new.</summary>
    public List<int> oldGoods = [];

    public bool contains(int showNum) => oldGoods.Contains(showNum);
    public void add(int showNum) => oldGoods.Add(showNum);
}
