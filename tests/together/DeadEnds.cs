using System.Text;
using System.Text.RegularExpressions;
using tests.boot;

namespace tests.together;

/// <summary>Finds buttons that do nothing when a player touches them.</summary>
static partial class DeadEnds
{
    const int settling = 12, patience = 400;

    [GeneratedRegex(@"item_\d+")]
    private static partial Regex rows { get; }

    static IEnumerable<Box> boxes => Scenes.all.SelectMany(static scene => scene.roots).SelectMany(all).OfType<Box>().Where(static box => box.shown);
    static IEnumerable<Node> all(Node node) => node.children.SelectMany(all).Prepend(node);

    static bool isReached(Box box)
    {
        var at = box.toScreen(box.rect.center);
        return new Area(0, 0, Screen.size.X, Screen.size.Y).holds(at) && Input.hits(at) is [var front, ..] && buttonAt(front.node) == box;
    }

    /// <summary>As long as it is pressed, or because it has been chosen already.</summary>
    static bool explains(Button button) => button.selected || button.tooltip != null || button.onTooltip != null || button.onPress != null;

    /// <summary>It is grey, or an empty place, or a card that only shows something, or there is nothing yet that it could take back.</summary>
    static bool rests(Button button) =>
        button is { disabled: true, onDisableClick: null } || !button.hasUse || button.node.get<ListItem>() is { data: null }
            || button.node.name!.EndsWith("esetBtn", StringComparison.Ordinal);

    static Node? buttonAt(Node? node)
    {
        while (node != null && node.get<Button>() == null) node = node.parent;
        return node;
    }

    /// <summary>Everything that can be pressed now.</summary>
    public static IEnumerable<Box> reachable() => boxes.Where(static box => box.get<Button>() is { disabled: false, hasUse: true } && isReached(box));

    /// <summary>What a finger can reach. Rows are all alike, so one of them is enough; the picture of an enemy is only looked at, and so is the card of a mission.</summary>
    static string[] buttons() =>
        [.. boxes.Where(static box => box.get<Button>() != null).DistinctBy(static box => box.path)
            .Where(static box => box.get<Button>() is { } button && !explains(button) && !rests(button) && box.get<PrepareSlot>()?.isEmpty() != true
                && box.get<MonslotEnemy>() == null && box.get<MonslotSiege>() == null && box.parent?.get<MissionRenderer>() == null && isReached(box)).Select(static box => box.path).DistinctBy(static path => rows.Replace(path, "item"))];

    static bool isThere(string path) => WholeClient.find(path) is { } box && isReached(box) && !explains(box.get<Button>()!);

    /// <summary>Some never stand still.</summary>
    static void press(string path)
    {
        if (WholeClient.find(path) is { } box) Neighbour.touch(box.toScreen(box.rect.center));
    }

    /// <summary>Numbers count down by themselves, and so are no answer.</summary>
    static string seen() => boxes.Aggregate(new StringBuilder().Append(explained), static (seen, box) =>
        seen.Append(box.path).Append(box.get<Text>()?.text.Where(static letter => !char.IsDigit(letter)).ToArray()).Append(box.get<Image>()?.sprite?.name).Append(box.get<Button>()?.selected)).ToString();

    /// <summary>The line that says why something does not go may say the same again.</summary>
    static int explained;
    static void onPrompt(string text) => explained++;

    /// <param name="open">Opens one view in the player's client.</param>
    /// <returns>Those that did nothing, and what went wrong.</returns>
    public static IEnumerable<string> of(Neighbour player, Action open)
    {
        player.run(static () => sys.listen(GameEvent.PROMPT, onPrompt));
        player.takeFaults();
        reopen();
        string[] found = player.ask(buttons);
        for (int left = patience; left > 0 && found.Length == 0; left--)
        {
            player.goOn();
            found = player.ask(buttons);
        }
        Assert.NotEmpty(found);
        foreach (string button in found)
        {
            reopen();
            if (!player.ask(isThere, button)) continue;
            string before = player.ask(seen);
            player.run(press, button);
            int left = patience;
            while (player.ask(seen) == before && (player.ask(static () => View.isWaitingOpcode) || left-- > 0)) player.goOn();
            if (left < 0) yield return button;
        }
        foreach (string fault in player.takeFaults()) yield return fault;

        void reopen()
        {
            player.run(static () =>
            {
                View.hidePopui();
                View.closeAll();
            });
            settle();
            player.run(open);
            // Some come with the server's answer.
            for (int left = patience; left > 0 && !player.ask(static () => View.getFirstWindow() != null); left--) player.goOn();
            settle();
        }

        void settle()
        {
            for (int i = 0; i < settling || player.ask(static () => View.isWaitingOpcode); i++) player.goOn();
        }
    }
}
