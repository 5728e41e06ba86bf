/*
 * Builds three sample messages, encodes each with our own classes, and times a full round of
 * decoding and encoding the same bytes with ours and with Google.Protobuf. run hands each message
 * to compare, which warms both sides up, times them in turns and divides the medians. The figure
 * is the largest quotient, so a gain on one payload cannot hide a loss on another.
 */
using System.Diagnostics;
using Google.Protobuf;
using pb_common;
using pb_monster;
using pb_rune;
using pb_user;
using protocol;

/// <summary>Decoding and encoding what a player receives at every login, beside the classes that Google.Protobuf's compiler writes.</summary>
static class ProtocolMeasure
{
    const int rounds = 21;
    static readonly TimeSpan slice = TimeSpan.FromMilliseconds(40);

    /// <summary>The worst ratio of the three payloads.</summary>
    public static double run() => new[]
    {
        compare("50 monsters", monsters(), data => S_INIT_BATCH_MONSTER.ParseFrom(data), PbMonster.S_INIT_BATCH_MONSTER.Parser),
        compare("100 runes", runes(), data => S_BATCH_INIT_RUNE.ParseFrom(data), PbRune.S_BATCH_INIT_RUNE.Parser),
        compare("small reply", profile(), data => S_QUERY_PROFILE.ParseFrom(data), PbUser.S_QUERY_PROFILE.Parser),
    }.Max();

    /// <summary>
    /// Our time divided by theirs: 3 µs beside 4 µs gives 0.75, and below 1 ours are quicker.
    /// </summary>
    static double compare(string what, Message message, Func<byte[], Message> parse, MessageParser parser)
    {
        byte[] data = message.ToByteArray();
        void ours() => parse(data).ToByteArray();
        void theirs() => parser.ParseFrom(data).ToByteArray();
        // The compiler optimises what has run for a while, in the background.
        time(ours);
        time(theirs);
        // Gives that work time to finish, so that the later runs meet optimised code. The results
        // of all four warm-up runs are thrown away.
        Thread.Sleep(300);
        time(ours);
        time(theirs);

        // Taking turns lets both sides suffer alike when the machine is busy.
        var pairs = new List<(double ours, double theirs)>();
        for (int round = 0; round < rounds; round++)
            pairs.Add((time(ours), time(theirs)));
        double our = median(pairs.Select(pair => pair.ours)), their = median(pairs.Select(pair => pair.theirs));
        Console.WriteLine($"{what}, {data.Length} bytes: {our:0.00} µs, Google.Protobuf {their:0.00} µs");
        return our / their;
    }

    /// <summary>Microseconds for one call.</summary>
    static double time(Action action)
    {
        var watch = Stopwatch.StartNew();
        int calls = 0;
        // The clock is read before each call, so a slice ends with a whole call, a little past 40
        // ms. The division below reads it again and counts that overrun.
        for (; watch.Elapsed < slice; calls++)
            action();
        return watch.Elapsed.TotalMicroseconds / calls;
    }

    /// <summary>
    /// Expects as many times as rounds says: of 21 sorted ones it takes index 10, with ten on
    /// either side.
    /// </summary>
    static double median(IEnumerable<double> times) => times.Order().ElementAt(rounds / 2);

    static S_INIT_BATCH_MONSTER monsters()
    {
        var batch = S_INIT_BATCH_MONSTER.CreateBuilder();
        for (int i = 0; i < 50; i++)
        {
            // SetPhysiqueHp gets -9 to 9, so that negative numbers are encoded as well.
            var monster = RawMonster.CreateBuilder().SetId(1000 + i).SetLevel(40).SetStar(6)
                .SetBase(MonsterBase.CreateBuilder().SetTemplate(10000 + i).SetPhysiqueHp(i % 19 - 9).SetPhysiqueDefense(3));
            for (int skill = 0; skill < 4; skill++)
                monster.AddSpell(MonsterSpell.CreateBuilder().SetIndex(skill).SetLevel(5));
            // Six numbers that no other monster has: for i = 2 they are 1954 to 1959.
            monster.AddRangeRune(Enumerable.Range(0, 6).Select(slot => i * 977 + slot));
            for (int talent = 0; talent < 8; talent++)
                monster.AddTalentLevel(RawMonster.Types.TalentLevelEntry.CreateBuilder().SetKey(talent + 300).SetValue(3));
            batch.AddMonster(monster);
        }
        return batch.Build();
    }

    static S_BATCH_INIT_RUNE runes()
    {
        var batch = S_BATCH_INIT_RUNE.CreateBuilder();
        for (int i = 0; i < 100; i++)
        {
            // The remainders keep type within 0 to 19 and the slot within 1 to 6: i = 7 gives type
            // 7 and slot 2.
            var rune = RuneData.CreateBuilder().SetType(i % 20).SetPosition((commdef.RUNE_SLOT)(1 + i % 6)).SetStar(6).SetLevel(12)
                .SetMainAttr(commdef.RUNE_ATTR.RA_HP_RATE100);
            for (int attribute = 1; attribute <= 4; attribute++)
            {
                rune.AddOriginalAttr(RuneBaseAttr.CreateBuilder().SetAttrType((commdef.RUNE_ATTR)attribute).SetValue(i * attribute));
                rune.AddExtraAttr(RuneAttr.CreateBuilder().SetAttrType((commdef.RUNE_ATTR)attribute).SetValue(i + attribute).SetConverted(false));
            }
            batch.AddRune(pb_common.Rune.CreateBuilder().SetId(i * 77).SetData(rune));
        }
        return batch.Build();
    }

    /// <summary>
    /// One nested message with two fields, so the fixed cost of a call weighs more here than in the
    /// long lists.
    /// </summary>
    static S_QUERY_PROFILE profile() =>
        S_QUERY_PROFILE.CreateBuilder().SetProfile(Profile.CreateBuilder().SetName("player").SetLevel(50)).Build();
}
