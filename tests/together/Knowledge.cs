using System.Collections;
using System.Globalization;
using System.Reflection;
using runtime.quest;

namespace tests.together;

/// <summary>What a client knows, value by value, so that two clients can be compared.</summary>
static class Knowledge
{
    /// <summary>Before a time that runs: it is never quite the same.</summary>
    const string about = "about ";

    /// <summary>The client's own memory: where it is, what it has shown and reckoned, and what is said only once.</summary>
    static readonly HashSet<string> own =
    [
        "console",
        "battle",
        "recount",
        "startup",
        "login",
        "time",
        "dataInited",
        "newbie.playedDialogs",
        "newbie.runeBoardDisplayed",
        "profile.briefCache",
        "monster.sortMap",
        "monster.initBatchCount",
        "loopevent.pendingLoot",
        // They have been given, and are shown one after the other.
        "loot.packs",
        "walkthrough",
        "dungeon.infoChecked",
        "attrgeon.infoChecked",
        "religeon.infoChecked",
        "rift.infoChecked",
        // The town has no memory, and of other rooms a login brings what was said there as old.
        "chat.channel",
        "chat.chatList",
        "chat.guildList",
        "chat.liveList",
        "chat.lobbyList",
        "chat.siegeList",
        "chat.lastChannel",
        "chat.whisperId",
        "chat.whisperReceived",
        "chat.unreadDict",
        // The day may change while the present of the last one is shown.
        "reward.punchin.firstLogin",
        // Of the player's own guild, another list says who its members are.
        "guild.profile.members",
        // They are made as soon as somebody asks for them.
        "dungeon.tactics", "attrgeon.tactics", "religeon.tactics", "rift.tactics", "raid.tactics",
        // What has opened is shown once.
        "raid.progressUpdate",
        // The window for a new level waits until nothing else is in its way.
        "user.seenLevel",
        // They stand as they came; another list shows the same ones in order.
        "aid.list",
        // What it has asked for stays until it asks again.
        "guild.recommendGulids",
        "guild.recommendPageCount",
        "gquest.contributions",
        "gquest.contributionCooldown",
        "gboss.records", "rtalobby.myLobby", "rtalobby.queryList", "rtawatch.favoratePlayers", "rtawatch.replaysByUser",
        // They keep what was on other days.
        "flashevent.previewDict",
        "payment.giftQuests",
    ];
    /// <summary>Of his own defence the client keeps a copy, which it asks for again before it shows it.</summary>
    const string copied = ".defenser.monsters";
    /// <summary>Cards that lie face down are all alike.</summary>
    const string dealt = "cardmatching.cards[";
    /// <summary>The same of single records, wherever they stand.</summary>
    static readonly HashSet<string> ownFields =
    [
        "ChatMessage.isHistory", "Speaking.emojiPlayed", "Speaking.time",
        "Gear.isNew", "MailLetter.isNew", "Monster.isNew", "TrophyVO.isNew", "FlashBountyVO.isNew",
        "Monster.sort", "Monster.extraDirty", "MonsterStat.version", "StoredMonster.storedId", "Skill.number",
        "LootItem.number", "PresetKeep.number", "PresetSlot.number", "CheckinInfo.watched",
        // Teams in keeps of others are known to those who have looked, and to those who are near when they move in.
        "Slot.formation",
        // What they were when they lay face down matters no more, nor how often they were dealt.
        "MatchCardData.isUpgrade", "CardmatchingInfo.deals",
    ];

    static readonly Dictionary<Type, FieldInfo[]> fields = [];

    /// <summary>What can be seen from outside: public fields, and what lies behind properties. Tables are asked by methods; those that are made late can be made again.</summary>
    static FieldInfo[] fieldsOf(Type type)
    {
        if (fields.TryGetValue(type, out var found)) return found;
        for (var part = type; part != null && part != typeof(object); part = part.BaseType)
            found = [.. found ?? [], .. part.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(static field => field.IsPublic || field.Name[0] == '<' || field.IsInitOnly && field.FieldType.IsAssignableTo(typeof(IDictionary)))
                .Where(static field => !ownFields.Contains($"{field.DeclaringType!.Name}.{field.Name}"))];
        return fields[type] = found ?? [];
    }

    public static Dictionary<string, string> describe()
    {
        var known = new Dictionary<string, string>();
        foreach (var record in typeof(Runtime).GetFields()) add(known, record.Name, record.GetValue(null), []);
        return known;
    }

    static void add(Dictionary<string, string> known, string path, object? value, HashSet<object> above)
    {
        if (own.Contains(path) || path.EndsWith("].index", StringComparison.Ordinal) && path.Contains(dealt, StringComparison.Ordinal)
            || path.Contains(copied, StringComparison.Ordinal)) return;
        switch (value)
        {
            case null: known[path] = "nothing"; return;
            case Countdown time: known[path] = time.expired ? "over" : about + time.remainSecond; return;
            case string or Enum or IFormattable or bool: known[path] = Convert.ToString(value, CultureInfo.InvariantCulture)!; return;
            case Delegate or Node or Component: return;
            // How far it had come matters no more.
            case MissionQuestVO { claimed: true }: known[path] = "claimed"; return;
            // The client judges it anew, and the server hears of it only when it is collected.
            case ChallengeVO { template.isClientCondition: true } judged: known[path] = $"claimed: {judged.freeReward.claimed}, {judged.payReward.claimed}"; return;
            // It stays until the next login.
            case runtime.reward.CheckinInfo { endTime.expired: true }: return;
        }
        var type = value.GetType();
        if (type.Namespace == "dbc" && type.GetField("id") is { } id)
        {
            known[path] = $"row {id.GetValue(value)}";
            return;
        }
        if (!above.Add(value)) return;
        if (value is IDictionary entries)
            foreach (DictionaryEntry entry in entries) add(known, $"{path}[{entry.Key}]", entry.Value, above);
        else if (value is IEnumerable values)
        {
            int place = 0;
            foreach (object? one in values) add(known, $"{path}[{place++}]", one, above);
        }
        else
            foreach (var field in fieldsOf(type)) add(known, $"{path}.{field.Name}", field.GetValue(value), above);
        above.Remove(value);
    }

    /// <summary>One line for each value that is not the same.</summary>
    public static List<string> compare(Dictionary<string, string> told, Dictionary<string, string> asked) =>
    [
        .. from path in told.Keys.Union(asked.Keys)
           let one = told.GetValueOrDefault(path, "missing")
           let other = asked.GetValueOrDefault(path, "missing")
           where one != other && !isClose(one, other)
           orderby path
           select $"{path} is {one}, but a new login says {other}"
    ];

    static bool isClose(string one, string other) => one.StartsWith(about, StringComparison.Ordinal) && other.StartsWith(about, StringComparison.Ordinal)
        && Math.Abs(int.Parse(one[about.Length..], CultureInfo.InvariantCulture) - int.Parse(other[about.Length..], CultureInfo.InvariantCulture)) <= 2;
}
