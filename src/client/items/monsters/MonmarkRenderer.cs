/// <summary>A mark for monsters.</summary>
public sealed class MonmarkRenderer : ChoiceItem
{
    [Part] Image icon;

    public override void refresh()
    {
        // Zero and negative marks are looked up too; data that isn't an int keeps the old sprite.
        if (data is int mark) icon.sprite = Config.sprite.getMonsterMark(mark);
    }
}
