using runtime.common;

/// <summary>Asks for the name and the identity number of a player, where the law wants to know his age.</summary>
public sealed class WindowRealname : WindowBase
{
    const int numberLength = 18;

    [Part] TextInput nameText, numberText;
    [Part] Button okBtn;

    protected override void onOpen() => okBtn.onClick = onDone;

    void onDone()
    {
        string name = nameText.text.Trim(), number = numberText.text.Trim();
        if (name == "" || number == "") return;
        if (name.Length is < 2 or > 5) refuse(DBC.text.realname_wrong_name);
        else if (number.Length != numberLength) refuse(DBC.text.realname_wrong_number);
        else if (!name.All(static c => c is >= '\u4E00' and <= '\u9FBB')) refuse(DBC.text.realname_wrong_name);
        else sys.dispatch(AddictionEvent.BIND_INFO, name, number);
    }

    static void refuse(string reason) => View.open(WINDOW_ID.ALERT, new AlertData { content = reason });

    public void onBindSuccess()
    {
        View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.realname_bound });
        close();
    }
}
