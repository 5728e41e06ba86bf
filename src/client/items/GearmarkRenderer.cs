/// <summary>A mark that the player can put on runes and relics, under a name of his own.</summary>
public sealed class GearmarkRenderer : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Node background;
    [Part] Text nameLabel;
    [Part] TextInput nameInput;

    public override void refresh()
    {
        int mark = (int)data!;
        iconImage.sprite = Config.sprite.getMonsterMark(mark);
        nameLabel.text = nameInput.hint.text = Setting.mark.markNames.containsKey(mark) ? Setting.mark.markNames[mark] : DBC.getDefname(DEFNAMES.MARK_NAME, mark);
        decorate("edit", 0);
    }

    public string getInputText() => nameInput.text.Trim();

    public override void decorate(string decorater, int value)
    {
        if (decorater != "edit") return;
        bool edits = value == 1;
        if (edits) nameInput.text = "";
        (nameInput.node.active, background.active) = (edits, !edits);
    }
}
