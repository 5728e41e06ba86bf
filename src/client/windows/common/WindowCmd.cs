/*
 * Sorts the commands into groups, with one button to show or hide the list of each group that
 * finds a button. A click in a list sends SELECT_CMD, which onSelected turns into text in the
 * input field; only ending the input sends it off. Answers come back through addResult and are
 * appended to the output, which is emptied at each opening.
 */
using dbc;

/// <summary>Where masters of the game type commands or choose them. Each line goes to the server and to the client.</summary>
public sealed class WindowCmd : WindowBase
{
    static readonly Color good = new(0.3f, 0.8f, 1), bad = new(1, 0.75f, 0);

    [Part] TextInput inputLabel;
    [Part] Text outputLabel;
    [Part] ScrollView outputScroller;
    [Part] Button[] buttons;
    [Part] DataListVirtual[] lists;

    protected override void onAwake()
    {
        base.onAwake();
        inputLabel.ended += onEnded;
        // GroupBy keeps the order in which groups first appear, so button i, list i and group i
        // belong together. Lists must be at least as many as buttons; groups beyond the last
        // button are not shown.
        var groups = DBC.cmds.Values.GroupBy(command => command.group).ToArray();
        for (int i = 0; i < buttons.Length; i++)
        {
            // Declared inside the loop, so that each click handler below keeps its own pair.
            var (button, list) = (buttons[i], lists[i]);
            button.node.active = i < groups.Length;
            list.node.active = false;
            if (i >= groups.Length) continue;
            button.label = groups[i].Key;
            list.datas = [.. groups[i]];
            button.onClick = () =>
            {
                list.node.active = button.selected;
                list.refresh();
            };
        }
    }

    protected override void onOpen()
    {
        outputLabel.text = "";
        sys.listen(ChatEvent.SELECT_CMD, onSelected);
    }

    /// <summary>
    /// Empty parameters are skipped: the text "add" with "id", "" and "n" gives "add id n". Nothing
    /// is sent yet, so the player can still put in real values.
    /// </summary>
    void onSelected(GmCommand command) => inputLabel.text = string.Join(' ', command.param.Where(word => !string.IsNullOrEmpty(word)).Prepend(command.text));

    void onEnded(string line)
    {
        if (line == "") return;
        sys.dispatch(GameEvent.SERVER_CMD, line);
        sys.dispatch(GameEvent.CLIENT_CMD, line);
        inputLabel.text = "";
        write(">" + line);
    }

    /// <summary>
    /// An empty message is written as NONE, and the colour tells success from failure.
    /// </summary>
    public void addResult(bool success, string message) =>
        write(strutil.warp(strutil.param(DBC.text.system_gm_command_result, success ? "SUCCESS" : "FAILED", message == "" ? "NONE" : message), success ? good : bad));

    void write(string line)
    {
        outputLabel.text += line + "\n";
        outputScroller.position = default;
    }
}
