using commdef;
using op;
using pb_craft;
using pb_monster;
using pb_summon;
using runtime.monster;
using server.modules.gear;
using server.modules.monsters;

namespace tests.together;

/// <summary>What the windows offer is what the server does, and whatever it does with monsters is known at once.</summary>
public sealed class MonstersTest(GameTables tables) : IClassFixture<GameTables>
{
    const int nerrow = 101, glowmote = 901;
    static readonly string[] states = ["plain", "marked", "guard", "companion", "rune", "relic", "reserve"], uses = ["feed", "evolve", "card", "inherit", "let go", "bank"];

    [Fact]
    public void whoever_is_offered_is_accepted_and_nobody_else()
    {
        _ = tables;
        using var town = new Neighbours();
        var player = town.join("Keeper");
        town.give(player, static own => own.gain(gold: 50_000_000));
        town.agree();
        int first = player.ask(static () => Runtime.monster.bag[0].id);
        List<string> different = [];
        foreach (string state in states)
            foreach (string use in uses)
            {
                int[] born = [];
                town.give(player, own => born = [.. new[] { (2, 1), (use == "inherit" ? 6 : 2, use == "inherit" ? 60 : 20), (2, 1) }.Select(grown => own.obtain(MonsterRecords.body(nerrow), grown.Item1, grown.Item2).Id)]);
                town.give(player, own =>
                {
                    own.obtain(RuneRules.create(new(3), 1, 3, RUNE_QUALITY.RQ_RARE, (RUNE_SLOT)1));
                    own.obtain(RelicRules.create(new(3), 1, RUNE_QUALITY.RQ_RARE));
                });
                town.agree();
                player.run(bring, state, born[0]);
                answer();
                bool offered = player.ask(isOffered, use, born[0]);
                player.run(request, use, string.Join(' ', born));
                answer();
                bool accepted = player.ask(static (int id) => Runtime.monster.get(id) == null, born[0]);
                if (offered != accepted) different.Add($"{state} to {use}: offered {offered}, accepted {accepted}");
                player.run(bring, "companion", first);
                player.run(bring, "guard", first);
                answer();
                town.give(player, own =>
                {
                    foreach (int id in born.Where(id => own.all<RawMonster>().find(id) is { RuneCount: 0, RelicCount: 0 })) own.all<RawMonster>().remove(id);
                });
            }
        Assert.Empty(different);

        // Answers come in the order of the requests.
        void answer()
        {
            int mark = player.ask(static (int id) => Runtime.monster.get(id)!.mark, first) % 3 + 1;
            player.run(static (int id, int mark) => sys.dispatch(MonsterEvent.MARK, id, mark), first, mark);
            town.runUntil(() => player.ask(static (int id) => Runtime.monster.get(id)!.mark, first) == mark);
        }
    }

    /// <summary>For what only windows ask of services.</summary>
    sealed class Hands : module.HandlerBase
    {
        [module.Inject] public readonly module.service.ArenaService arena = null!;
        public override void start() { }
    }

    static Hands? hands;

    static void bring(string state, int id)
    {
        switch (state)
        {
            case "marked": sys.dispatch(MonsterEvent.MARK, id, 1); break;
            case "guard": (hands ??= (Hands)sys.context!.instantiateActor(typeof(Hands), null)!).arena.setDefense([id, 0, 0, 0]); break;
            case "companion": sys.dispatch(MonsterEvent.SET_REP, id); break;
            case "rune": sys.dispatch(RuneEvent.MANAGE, id, new[] { Runtime.rune.all.dict.Keys.Max() }); break;
            case "relic": Network.send(OPCODE.RELIC_C_EQUIP, pb_relic.C_EQUIP.CreateBuilder().SetMonsterId(id).SetRelicId(Runtime.relic.all.dict.Keys.Max()).Build()); break;
            case "reserve": sys.dispatch(MonsterEvent.SET_RESERVE, new[] { id }, true); break;
        }
    }

    static bool isOffered(string use, int id)
    {
        var monster = Runtime.monster.get(id)!;
        return use switch
        {
            "bank" => WindowBank.canStorage(monster),
            "let go" => MonsterDuties.checkCanLeave(monster) == null,
            _ => MonsterDuties.checkCanConsume(monster) == null && !monster.hasGear,
        };
    }

    /// <param name="ids">Who goes, for whom, and somebody else who goes with him.</param>
    static void request(string use, string ids)
    {
        int[] id = [.. ids.Split(' ').Select(int.Parse)];
        PowerupMaterial one = new(POWERUP_MATERIAL.MONSTER, id[0]), other = new(POWERUP_MATERIAL.MONSTER, id[2]);
        switch (use)
        {
            case "feed": sys.dispatch(MonsterEvent.POWERUP, id[1], new[] { one }); break;
            case "evolve": sys.dispatch(MonsterEvent.EVOLVE, id[1], new[] { one, other }); break;
            case "card": sys.dispatch(MonsterEvent.UNITIZE, 2, new[] { one }); break;
            case "inherit": sys.dispatch(MonsterEvent.TRANSFER, id[1], id[0]); break;
            case "let go": Network.send(OPCODE.CRAFT_C_DECOMPOSE_MONSTER, C_DECOMPOSE_MONSTER.CreateBuilder().SetDecomposeId(1).AddMonsterId(id[0]).Build()); break;
            case "bank": Network.send(OPCODE.MONSTER_C_STORAGE_PUT, C_STORAGE_PUT.CreateBuilder().AddMonsterId(id[0]).Build()); break;
        }
    }

    [Fact]
    public void monsters_are_known_after_each_change()
    {
        using var town = new Neighbours();
        var player = town.join("Collector");
        int[] given = [];
        town.give(player, own =>
        {
            own.gain(gold: 50_000_000, diamond: 5000);
            own.user = own.user.ToBuilder().SetMushroomCount(3).SetDevilmonCount(3).SetSoulmonCount(3).Build();
            foreach (int essence in DBC.essences.Keys) own.gainEssence(essence, 100);
            foreach (int scroll in DBC.scrolls.Keys) own.obtainScrolls(scroll, 20);
            own.fillBottle(20 * DBC.constants.expBottleCapacity);
            own.set(own.get<pb_summon.S_INIT>().ToBuilder().SetBlessing3School(200).Build());
            given = [.. new[] { (nerrow, 6, 60), (nerrow, 2, 20), (nerrow, 2, 1), (nerrow, 2, 1), (nerrow, 2, 1), (nerrow, 2, 1), (glowmote, 2, 1), (glowmote, 2, 1), (glowmote, 3, 1), (glowmote, 3, 1) }
                .Select((one, place) => own.obtain(MonsterRecords.body(one.Item1, 0, place, 3), one.Item2, one.Item3).Id)];
        });
        player.run(static (int[] given) => ids = given, given);
        town.agree();

        step(static () => sys.dispatch(MonsterEvent.SET_RESERVE, new[] { born(2), born(3) }, true), static () => Runtime.monster.getReserveList().Count == 2);
        step(static () => sys.dispatch(MonsterEvent.SET_RESERVE, new[] { born(3) }, false), static () => Runtime.monster.getReserveList().Count == 1);
        step(static () => Network.send(OPCODE.MONSTER_C_STORAGE_PUT,
            C_STORAGE_PUT.CreateBuilder().AddMonsterId(born(2)).AddMonsterId(born(3)).AddMonsterId(born(4)).Build()), static () => stored(nerrow) == 3);
        step(static () => Network.send(OPCODE.MONSTER_C_STORAGE_TAKE, C_STORAGE_TAKE.CreateBuilder().AddMonster(stored().toKey()).Build()), static () => stored(nerrow) == 2);
        step(static () => sys.dispatch(MonsterEvent.POWERUP, born(5),
            new PowerupMaterial[] { new(POWERUP_MATERIAL.STORED_MONSTER, stored().storedId), new(POWERUP_MATERIAL.EXPBOTTLE, 2), new(POWERUP_MATERIAL.SOULMON, 0), new(POWERUP_MATERIAL.DEVILMON, 0) }),
            static () => Runtime.monster.get(born(5))!.soulLevel == 2);
        step(static () => sys.dispatch(MonsterEvent.POWERUP_BOTTLE, new PowerupMaterial[] { new(POWERUP_MATERIAL.MONSTER, born(6)) }),
            static () => Runtime.user.expBottle!.exp > 0);
        step(static () => sys.dispatch(MonsterEvent.UNITIZE, 3,
            new PowerupMaterial[] { new(POWERUP_MATERIAL.MONSTER, born(8)), new(POWERUP_MATERIAL.MONSTER, born(9)) }), static () => Runtime.user.getEvolvemon(3) == 2);
        step(static () => sys.dispatch(MonsterEvent.UNITIZE, 2, new PowerupMaterial[] { new(POWERUP_MATERIAL.MONSTER, born(7)) }), static () => Runtime.user.getEvolvemon(2) == 1);
        step(static () => sys.dispatch(MonsterEvent.EVOLVE, born(1),
            new PowerupMaterial[] { new(POWERUP_MATERIAL.EVOLVE_CARD, 2), new(POWERUP_MATERIAL.STORED_MONSTER, stored().storedId) }), static () => Runtime.monster.get(born(1))!.star == 3);
        step(static () => sys.dispatch(MonsterEvent.TALENT_EVOLVE, born(0), 6, true), static () => Runtime.monster.get(born(0))!.talentStar == 6);
        step(static () => Network.send(OPCODE.MONSTER_C_TALENT_LEARN,
            C_TALENT_LEARN.CreateBuilder().SetMonsterId(born(0)).AddTalentId(Runtime.monster.get(born(0))!.getTalentGroupList()[0].tree[0]!.id).Build()), static () => Runtime.monster.get(born(0))!.talentLevelMap.Count == 1);
        step(static () => sys.dispatch(MonsterEvent.TALENT_FORGET, born(0)), static () => Runtime.monster.get(born(0))!.talentLevelMap.Count == 0);
        step(static () => sys.dispatch(MonsterEvent.TRANSFER, born(0), born(5)), static () => Runtime.monster.get(born(0))!.physique.defense == 5);
        step(static () =>
        {
            sys.dispatch(MonsterEvent.PHYSIQUE_RESET, born(0));
            Network.send(OPCODE.MONSTER_C_CONFIRM_PHYSIQUE, C_CONFIRM_PHYSIQUE.CreateBuilder().SetAccept(true).Build());
        }, static () => Runtime.user.mushroomCount == 2);

        // Whoever answers, blessings let the player choose, and all that is left of luck is known.
        for (int i = 0; i < 60; i++)
        {
            player.run(static (int scroll) => Network.send(OPCODE.SUMMON_C_SUMMON, C_SUMMON.CreateBuilder().SetScrollId(scroll).Build()), 1 + i % 6);
            player.run(static () => Network.send(OPCODE.SUMMON_C_PICK_BLESSING, C_PICK_BLESSING.CreateBuilder().SetIndex(1).Build()));
            town.give(player, static own =>
            {
                if (own.roomForMonsters < 2) own.all<RawMonster>().remove(own.all<RawMonster>().Max(static monster => monster.Key));
            });
        }
        town.agree();

        void step(Action change, Func<bool> done)
        {
            player.run(change);
            town.runUntil(() => player.ask(done), () => change.Method.Name);
            town.agree();
        }
    }

    /// <summary>By their place among those that the test has given.</summary>
    static int born(int place) => ids[place];
    static int[] ids = [];
    static int stored(int template) => Runtime.monster.storage.GetValueOrDefault(template)?.list.Count ?? 0;
    static StoredMonster stored() => Runtime.monster.storage[nerrow].list[0];
}
