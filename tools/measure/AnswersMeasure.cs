using System.Diagnostics;
using System.Globalization;
using pb_battle;
using pb_common;
using protocol;
using server;
using tests;
using tests.server;

namespace measure;

/// <summary>Eight clients who fight at once, with their players in a file: each command is stored before it is answered.</summary>
static class AnswersMeasure
{
    const double budget = 100;
    const int battles = 4;
    const string clients = "abcdefgh";

    /// <summary>The share of 100 ms that the slowest answer takes. The first battle of each is left out: there the server compiles its rules.</summary>
    public static double run()
    {
        GameTables.load();
        string folder = Directory.CreateTempSubdirectory("answers").FullName;
        try
        {
            using var server = LocalServer.start(new(GameTables.content, Path.Combine(folder, "players.db")));
            var peers = clients.Select(letter => new Peer(server.address, $"fighter{letter}")).ToList();
            double[] answers = [.. Task.WhenAll(peers.Select(static (peer, i) => Task.Run(() => fight(peer, $"Fighter{clients[i]}").ToList()))).GetAwaiter()
                .GetResult().SelectMany(static times => times).Order()];
            peers.ForEach(static peer => peer.Dispose());
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{answers.Length} answers: half within {answers[answers.Length / 2]:0.0} ms, the slowest after {answers[^1]:0.0} ms"));
            return answers[^1] / budget;
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }

    /// <summary>Milliseconds from each command to its answer.</summary>
    static IEnumerable<double> fight(Peer peer, string name)
    {
        var team = peer.logIn(name).OfType<pb_monster.S_INIT_BATCH_MONSTER>().SelectMany(static batch => batch.MonsterList).Take(3)
            .Select(static (monster, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(monster.Id).Build()).ToList();
        for (int battle = 0; battle < battles; battle++)
        {
            peer.send(pb_scenario.C_SINGLE_START.CreateBuilder().SetBattleId(101).AddRangeMonster(team).Build());
            while (next(peer) is S_WAIT_INSTRACTION)
            {
                long start = Stopwatch.GetTimestamp();
                peer.send(C_AUTO.DefaultInstance);
                peer.next<S_INSTRUCTION_FINISH>();
                if (battle > 0) yield return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            peer.send(C_CONTINUE.DefaultInstance);
            peer.next<pb_scenario.S_SINGLE_RESULT>();
        }
    }

    /// <summary>Whatever the battle waits for.</summary>
    static Message next(Peer peer)
    {
        while (true)
            if (peer.next() is var message and (S_WAIT_INSTRACTION or S_INTERRUPT)) return message;
    }
}
