using commdef;
using dbc;
using pb_common;
using pb_kept;
using protocol;
using server.battle;
using server.battle.effects;
using server.modules.battles;
using server.modules.monsters;
using server.store;
using Monster = pb_common.Monster;

namespace tests.server;

public sealed class BattleTest(GameTables tables) : IClassFixture<GameTables>
{
    static Monster monster(int template, int star, int level) => AnyBattle.monster(template, star, level);

    static List<Fighter> team(params Monster[] own) =>
        Muster.team(Team.CreateBuilder().SetLeader(1).AddRangeMember(own.Select(static (m, i) => Formation.member(i + 1, m).Build())).Build(), BATTLE_SCENE.SCENARIO);

    static Battle start(Random random, ScenarioEnemy enemies, params Monster[] own) => new(random, Muster.rounds(team(own), ScenarioModule.waves(enemies)));

    static Reporter reporter => new(1, (1, 0));

    [Fact]
    public void the_client_knows_each_fighter_after_every_turn()
    {
        _ = tables;
        using var client = new ClientBattle();
        var (random, met) = (new Random(7), new Met());
        for (int number = 0; number < 1000; number++)
        {
            var (own, rounds, rules) = AnyBattle.meet(random, number);
            var battle = new Battle(random, rounds, rules);
            var stages = own.ToDictionary(static fighter => fighter.id, static fighter => fighter.stage);
            var (reporter, messages, fought) = (new Reporter(1, (1, 0), keepsPlaces: rules.frontLine > 0), new List<Message>(), new List<string>());
            var (late, missed) = (new List<Message>(), 0);
            foreach (var step in AnyBattle.play(battle))
            {
                // Some clients come in the middle of it.
                if (step is not Awaiting awaiting) messages.Add(reporter.tell(step));
                else if (late.Count == 0 && fought.Count > number % 50) (late, missed) = ([reporter.join(battle.view(), acting: awaiting.unit)], fought.Count);
                if (late.Count > 0 && step is not Awaiting) late.Add(messages[^1]);
                if (step is TurnEnded) fought.Add(ClientBattle.describe(battle.standing));
            }
            Assert.Equal(fought, client.play(messages));
            Assert.Equal(own.Sum(static fighter => fighter.damage), Runtime.recount!.current.units.Values.Sum(static unit => unit.damage));
            // Whoever changes sides in a raid still counts for the team with which he came.
            Assert.All(Runtime.recount.current.units.Values, unit => Assert.Equal(stages.GetValueOrDefault(unit.unitId, unit.stageId), unit.stageId));
            Assert.Equal(fought.Skip(late.Count == 0 ? fought.Count : missed), client.play(late));
            met.add(messages);
        }
        Assert.Equal([], DBC.buffs.Values.Where(buff => !buff.unaccessable && !met.effects.Contains(buff.type)).Select(static buff => buff.type));
        Assert.Equal([], met.missing);
    }

    /// <summary>Clients take the own skills of an outcome first, and would then let the wrong one of them rest.</summary>
    [Fact]
    public void who_comes_to_itself_does_not_rest_for_the_other_figure()
    {
        _ = tables;
        var own = team(monster(202, 6, 60));
        var ground = new Ground(new Random(1), Rules.usual) { fighters = [.. own, .. team(monster(301, 6, 60))] };
        ground.add(own[0], BUFF_TYPE.DEBUFF_SHEEP, 1, out _);
        own[0].become(DBC.monsters[101]);
        var marks = new Turns(ground).end(own[0], own[0].moves[1], true).outcomes.Select(static outcome => outcome.marks.Select(static mark => mark.kind).ToList()).ToList();
        Assert.Contains(marks, static kinds => kinds.Contains(MarkKind.reshaped));
        Assert.DoesNotContain(marks, static kinds => kinds.Contains(MarkKind.reshaped) && kinds.Contains(MarkKind.recovering));
    }

    /// <summary>What of a blow reaches the HP of somebody who has such an effect.</summary>
    [Theory]
    [InlineData(BUFF_TYPE.DEBUFF_BRANDING, 1)]
    [InlineData(BUFF_TYPE.SPBUFF_VULNERABLE, 1)]
    [InlineData(BUFF_TYPE.DEBUFF_FREEZE, 1)]
    [InlineData(BUFF_TYPE.SPBUFF_PETRIFIED, -1)]
    [InlineData(BUFF_TYPE.BUFF_GUARD, -1)]
    [InlineData(BUFF_TYPE.SPBUFF_PARTIAL_SHIELD, -1)]
    [InlineData(BUFF_TYPE.SPBUFF_DMGLINK, 0)]
    [InlineData(BUFF_TYPE.BUFF_SHIELD, null)]
    [InlineData(BUFF_TYPE.BUFF_INVINCIBLE, null)]
    [InlineData(BUFF_TYPE.BUFF_FORESIGHT, null)]
    public void a_blow_meets_what_protects_its_target(BUFF_TYPE type, int? more)
    {
        int lost(BUFF_TYPE met)
        {
            var (own, others) = (team(monster(202, 6, 60)), team(monster(301, 6, 60), monster(302, 6, 60)));
            var (ground, target) = (new Ground(new Random(1), Rules.usual) { fighters = [.. own, .. others] }, others[0]);
            foreach (var fighter in others) fighter.effects.Add(new(0, met, 2) { caster = others[1] });
            (target.shield, target.body.halfShield) = (met == BUFF_TYPE.BUFF_SHIELD ? 5000 : 0, met == BUFF_TYPE.SPBUFF_PARTIAL_SHIELD ? 5000 : 0);
            new Casting(ground, own[0], own[0].moves[0], target, 100, 1).perform();
            return target.maxHp - target.hp;
        }
        double share = more is { } sign ? 1 + sign * DBC.buffs[type].value1 / 100.0 : 0;
        Assert.Equal(lost(BUFF_TYPE.BUFF_CRIT) * share, lost(type), 2.0);
    }

    /// <summary>Flames and bombs, frost, what is passed on to it or given back, and a bath that takes a part of what is left.</summary>
    [Theory]
    [InlineData(BUFF_TYPE.BUFF_INVINCIBLE, 40)]
    [InlineData(BUFF_TYPE.BUFF_IMMUNE_DEATH, 1)]
    public void nothing_that_hurts_gets_past_what_protects_a_fighter(BUFF_TYPE type, int left)
    {
        var own = team(monster(202, 6, 60));
        var others = Muster.enemies(new[] { 301, 302 }.Select(static kind => new Enemy { template = kind, star = 6, level = 60 }));
        var (ground, owner) = (new Ground(new Random(1), Rules.usual) { fighters = [.. own, .. others] }, others[0]);
        void hit(int skill, Fighter target) => new Casting(ground, own[0], new(1, skill, 1), target, 100, 1).perform();
        (string name, Action<Effect> hurt)[] ways =
        [
            .. new[] { BUFF_TYPE.DEBUFF_DOT, BUFF_TYPE.DEBUFF_BOMB }.Select(burden => (burden.ToString(), (Action<Effect>)(effect => Manner.of(burden).begin(ground, owner, effect)))),
            ("frost", effect => Manner.of(BUFF_TYPE.DEBUFF_FROSTBITE).act(ground, owner, effect, owner.moves[0])),
            ("given back", _ => ground.giveBack(own[0], owner, 1000)),
            ("passed on", _ => hit(own[0].moves[0].template, others[1])),
            ("bath", _ => hit(DBC.skills.Values.First(static skill => skill.effects.Any(static row => row.extraEffects.Any(static extra => extra.effect == SPELL_EFFECT.SE_REMOVE_HP))).id, owner)),
        ];
        foreach (var (name, hurt) in ways)
        {
            owner.hp = 40;
            others[1].effects.Add(new(0, BUFF_TYPE.BUFF_GUARD, 2) { caster = owner });
            owner.effects.AddRange([new(0, type, 2), new(0, BUFF_TYPE.DEBUFF_BURN, 2)]);
            hurt(new(0, BUFF_TYPE.DEBUFF_DOT, 1) { worth = 1000, caster = own[0] });
            ground.settle();
            Assert.True(owner.hp == left, $"{name}: {owner.hp} of 40 HP are left.");
            foreach (var fighter in others) fighter.effects.Clear();
        }
    }

    [Fact]
    public void each_affix_of_a_relic_makes_a_difference()
    {
        static string fight(int seed, RelicData worn)
        {
            var random = new Random(seed);
            var kinds = DBC.monsters.Values.Where(static row => row.canSummon).OrderBy(_ => random.Next()).Take(8).Select(static row => row.id).ToList();
            var own = team([.. kinds.Take(4).Select(kind => monster(kind, 6, 60).ToBuilder().AddRelic(worn).Build())]);
            var battle = new Battle(new(seed), [new(own, Muster.enemies(kinds.Skip(4).Select(static kind => new Enemy { template = kind, star = 6, level = 60 })))]);
            battle.playOut();
            return $"{battle.turnCount} turns, {string.Join(' ', own.Select(static fighter => fighter.hp))}";
        }
        var bare = RelicData.CreateBuilder().SetTemplateId(DBC.relics.Keys.First()).SetAttrValue(100).Build();
        foreach (var affix in DBC.relicAffixes.Values)
        {
            var better = bare.ToBuilder().AddAffix(RelicAffix.CreateBuilder().SetId(affix.id).SetValue(affix.max)).Build();
            Assert.True(Enumerable.Range(1, 40).Any(seed => fight(seed, bare) != fight(seed, better)), $"{affix.type} does nothing.");
        }
    }

    /// <summary>Whatever the wearer or an enemy does, it ends better for the wearer with the same dice. A few affixes are made to do harm.</summary>
    [Fact]
    public void no_affix_of_a_relic_harms_its_wearer()
    {
        const int rolls = 5, much = 10;
        _ = tables;
        int[] enemies = [.. DBC.monsters.Values.Where(static row => row.canSummon).DistinctBy(static row => row.school).Select(static row => row.id)];
        Func<SkillExtraEffect, bool>[] kinds =
        [
            static extra => extra.effect == SPELL_EFFECT.SE_HEAL, static extra => extra.effect == SPELL_EFFECT.SE_APPLY_SHIELD, static extra => extra.effect == SPELL_EFFECT.SE_APPLY_DEBUFF,
            static extra => extra.effect == SPELL_EFFECT.SE_EMBELLISH && extra.subEffect == (int)SPSUB_EMBELLISH.SUBEMB_LEECH,
        ];
        int[] lent = [.. kinds.Select(static kind => DBC.skills.Values.First(skill => !skill.isPassive && skill.effects.Any(row => row.extraEffects.Any(kind))).id)];
        var bare = RelicData.CreateBuilder().SetTemplateId(DBC.relics.Keys.First()).SetAttrValue(100).Build();
        double usual = stand(bare);
        foreach (var affix in DBC.relicAffixes.Values.Where(static affix => affix.spells.Length == 0))
        {
            double gain = stand(bare.ToBuilder().AddAffix(RelicAffix.CreateBuilder().SetId(affix.id).SetValue(affix.max * much)).Build()) - usual;
            Assert.True(affix.isNegative ? gain < 0 : gain >= 0, $"{affix.type}: {gain:0.00}");
        }

        double stand(RelicData worn) => Enumerable.Range(1, rolls).Sum(roll => enemies.Sum(enemy => act(worn, roll, enemy, isOwn: true) + act(worn, roll, enemy, isOwn: false)));

        double act(RelicData worn, int roll, int kind, bool isOwn)
        {
            double sum = 0;
            for (int move = 0; ; move++)
            {
                var (wearer, enemy) = (team(monster(202, 6, 60).ToBuilder().AddRelic(worn).Build())[0], Muster.enemies([new Enemy { template = kind, star = 6, level = 60 }])[0]);
                var caster = isOwn ? wearer : enemy;
                caster.lend(lent);
                if (move == caster.moves.Length) return sum;
                var ground = new Ground(new Random(roll), Rules.usual) { fighters = [wearer, enemy] };
                foreach (var fighter in ground.fighters) fighter.hp = fighter.maxHp * 2 / 5;
                bool isAttack = caster.moves[move].row.effects.Any(static row => row.target.ToString().StartsWith("ST_ENEMY", StringComparison.Ordinal));
                new Casting(ground, caster, caster.moves[move], isAttack == isOwn ? enemy : wearer, 100, 1).perform();
                ground.settle();
                sum += worth(wearer) - worth(enemy);
            }
        }

        static double worth(Fighter fighter) => (double)(fighter.hp + fighter.shield) / fighter.maxHp - 0.1 * fighter.effects.Count(static effect => effect.harms) + fighter.speed / 1000;
    }

    /// <summary>Whoever adds a skill writes rows. Here he sees whether the battle understands them, and whether its levels are worth their price.</summary>
    [Fact]
    public void every_skill_does_something_and_every_level_more()
    {
        _ = tables;
        static bool differ(dbc.SkillTemplate skill, int level) => new Move(1, skill.id, level).maxCooldown < new Move(1, skill.id, level - 1).maxCooldown
            || Enumerable.Range(1, 60).Any(seed => tell(new(seed), skill.id, level) != tell(new(seed), skill.id, level - 1));
        foreach (var skill in DBC.skills.Values)
        {
            Assert.True(Enumerable.Range(1, 60).Any(seed => tell(new(seed), skill.id) != ""), $"{skill.name} does nothing.");
            Assert.True(skill.isPassive || skill.effects.Any(static row => row.isActive && SceneBattle.kindsOf(row.target).Length > 0), $"Players find nobody to tap for {skill.name}.");
            for (int level = 2; level <= skill.maxLevel; level++) Assert.True(differ(skill, level), $"Level {level} of {skill.name} changes nothing.");
        }
    }

    /// <summary>All have something that could be washed away, stolen, healed or set off, and somebody has fallen.</summary>
    static string tell(Random random, int skill, int level = 1)
    {
        var own = team(monster(101, 6, 60), monster(202, 6, 60), monster(403, 6, 60));
        var others = Muster.enemies(new[] { 104, 205, 301 }.Select(static kind => new Enemy { template = kind, star = 6, level = 60, type = UNIT_TYPE.UNIT_WARD }));
        var ground = new Ground(random, Rules.usual) { fighters = [.. own, .. others] };
        foreach (var fighter in ground.fighters)
        {
            fighter.lend([skill]);
            fighter.hp /= 2;
            fighter.gauge = fighter.power = 50;
            foreach (var move in fighter.moves) move.cooldown = 2;
            foreach (var effect in new[] { BUFF_TYPE.BUFF_HOT, BUFF_TYPE.DEBUFF_ATTACK, BUFF_TYPE.DEBUFF_BOMB }) ground.add(fighter, effect, 2, out _).worth = 10;
        }
        own[2].hp = 0;
        ground.checkFall(own[2], null);
        ground.take();
        static string write(IEnumerable<Outcome> outcomes) => string.Join('\n', outcomes.Select(static one => $"{one.unit}: {one.vitals} {string.Join(' ', one.marks)}"));
        var used = Array.Find(own[0].moves, move => move.template == skill)!;
        if (!used.row.isPassive)
            return write(new Casting(ground, own[0], new(used.number, skill, level), others[0], 100, 1).perform().shots.SelectMany(static shot => shot.reached).SelectMany(static one => one.outcomes));
        foreach (var trigger in used.triggers) ground.happens(trigger.occasion, trigger.subject == SPELL_OCCASION_SUBJECT.SPOS_SELF ? others[0] : others[1], own[0], 100);
        ground.settle();
        return used.triggers.Count == 0 ? string.Join(' ', used.enhancements) : write(ground.take()) + string.Join(' ', ground.answers);
    }

    /// <summary>One that was told when a quarter of all effects was known. Rows may come, but none may change its number.</summary>
    [Fact]
    public void a_recording_of_earlier_times_still_plays()
    {
        using var store = new Store(null);
        store.execute("INSERT INTO recording VALUES (1, 0, 0, $data)", ("$data", File.ReadAllBytes(Path.Combine(Project.folder, "tests/server/recording.bin"))));
        using var client = new ClientBattle();
        var turns = client.play(new Recordings(store).find(1)!, user: 102);
        Assert.Equal(30, turns.Count);
        Assert.Contains("13: Vitals { hp = 2435", turns[^1]);
    }

    [Fact]
    public void the_same_chance_gives_the_same_battle()
    {
        static string fight(int seed) =>
            string.Join('\n', AnyBattle.play(start(new(seed), DBC.scenarioEnemies[107], monster(101, 4, 40), monster(202, 4, 40), monster(403, 4, 40)))
                .Select(reporter.tell));
        Assert.Equal(fight(3), fight(3));
        Assert.NotEqual(fight(3), fight(4));
    }

    /// <summary>They grow on the way, as they do in the game. No fight of the first chapter lasts much longer than a minute.</summary>
    [Theory]
    [InlineData(101, 1, 95, 100)]
    [InlineData(102, 5, 95, 100)]
    [InlineData(103, 6, 95, 100)]
    [InlineData(104, 8, 75, 100)]
    [InlineData(105, 8, 5, 50)]
    [InlineData(105, 20, 80, 100)]
    [InlineData(107, 12, 60, 95)]
    public void four_beginners_win_the_first_floors_and_have_to_grow_for_the_orchard(int floor, int level, int least, int most)
    {
        var battles = Enumerable.Range(0, 100).Select(seed => start(new(seed), DBC.scenarioEnemies[floor], monster(101, 2, level), monster(202, 3, level),
            monster(403, 3, level), monster(301, 3, level))).ToList();
        foreach (var battle in battles) battle.playOut();
        Assert.InRange(battles.Count(static battle => battle.winner == 1), least, most);
        Assert.InRange(battles.Average(static battle => battle.turnCount), 8, 34);
    }

    [Fact]
    public void who_is_left_closes_the_ranks()
    {
        var rounds = Enumerable.Range(0, 50).SelectMany(static seed => AnyBattle.play(start(new(seed), DBC.scenarioEnemies[107], monster(101, 2, 8), monster(202, 3, 8),
            monster(403, 3, 8)))).OfType<RoundBegun>();
        var camp = reporter.begin(rounds.First(static round => round.fighters.Where(static state => state.fighter.camp == 1)
            .Select(static state => state.position).SequenceEqual([2, 3]))).StageList[0].Camp1;
        Assert.Equal([1, 2], camp.UnitList.Select(static unit => unit.Position));
    }

    [Fact]
    public void automatic_play_answers_also_when_something_else_has_happened()
    {
        using var client = new ClientBattle();
        var battle = start(new(1), DBC.scenarioEnemies[101], monster(101, 6, 60));
        var steps = battle.advance().ToList();
        battle.auto(1, steps);
        int answers = 0;
        sys.listen(BattleEvent.AUTO_SPELL, () => answers++);
        sys.listen(BattleEvent.TURN_UPDATE, static () =>
        {
            Runtime.battle.isAuto = true;
            Runtime.battle.frameQueues[1].frames.Insert(0, new(1, false) { action = new() { unitId = 1, operation = new() } });
        });
        client.play(steps.Where(static step => step is not Awaiting).Select(reporter.tell), atOnce: int.MaxValue);
        Assert.Equal(steps.OfType<TurnBegun>().Count(), answers);
    }

    [Fact]
    public void commands_follow_the_rules()
    {
        var battle = start(new(1), DBC.scenarioEnemies[101], monster(101, 6, 60));
        var steps = battle.advance().ToList();
        Fighter[] enemies = [.. battle.standing.Where(static fighter => fighter.camp == 2)];
        CommandFault command(int skill, int target) => battle.command(1, skill, target, steps);
        void with(Fighter fighter, BUFF_TYPE type, CommandFault expected)
        {
            fighter.effects.Add(new(0, type, 2));
            Assert.Equal(expected, command(2, enemies[0].id));
            fighter.effects.Clear();
        }
        Assert.Equal(CommandFault.noSkill, command(9, enemies[0].id));
        Assert.Equal(CommandFault.passive, command(4, enemies[0].id));
        Assert.Equal(CommandFault.noTarget, command(2, 1));
        with(enemies[0], BUFF_TYPE.BUFF_STEALTH, CommandFault.hiddenTarget);
        with(enemies[1], BUFF_TYPE.BUFF_THREAT, CommandFault.loudTarget);
        with(battle.waiting!, BUFF_TYPE.DEBUFF_SILENCE, CommandFault.silenced);
        enemies[0].isAway = true;
        Assert.Equal(CommandFault.awayTarget, command(2, enemies[0].id));
        enemies[0].isAway = false;
        Assert.Equal(CommandFault.none, command(2, enemies[0].id));
        Assert.Equal(CommandFault.notYourTurn, command(1, enemies[0].id));
        while (battle.waiting == null) steps.AddRange(battle.advance());
        Assert.Equal(CommandFault.coolingDown, command(2, enemies[0].id));
    }

    [Fact]
    public void each_stance_has_skills_of_its_own()
    {
        var battle = start(new(1), DBC.scenarioEnemies[101], monster(305, 6, 60));
        var noctrul = DBC.monsters[305];
        void use(int skill, int stance, int[] then)
        {
            while (battle.waiting == null) foreach (var _ in battle.advance()) { }
            var fighter = battle.waiting;
            Assert.Equal(CommandFault.none, battle.command(1, skill, 0, []));
            Assert.Equal(stance, fighter.vitals.stance);
            Assert.Equal(then, fighter.moves.Select(static move => move.template));
        }
        use(3, noctrul.stance!.stance, noctrul.stance.skills);
        use(2, 0, noctrul.skills);
    }

    [Fact]
    public void who_leads_helps_the_team_from_whatever_place()
    {
        var leader = DBC.monsters.Values.First(static row => row.canSummon && row.leaderSkill > 0 && DBC.skillLeaders[row.leaderSkill].type == LEADER_SPELL_EFFECT.LSE_HP_RATE100);
        int hp(int place) => Muster.team(Team.CreateBuilder().SetLeader(place).AddMember(Formation.member(1, monster(101, 4, 40)))
            .AddMember(Formation.member(3, monster(leader.id, 4, 40))).Build(), BATTLE_SCENE.ARENA)[0].maxHp;
        int bonus = DBC.skillLeaders[leader.leaderSkill].param[leader.defaultStar];
        Assert.Equal(hp(0), hp(2));
        Assert.Equal(hp(0) + hp(0) * bonus / 100, hp(3));
    }

    /// <summary>At once as after the next login, and in the battle as in the windows.</summary>
    [Fact]
    public void who_awakens_uses_the_better_skill_as_he_has_learned_it()
    {
        _ = tables;
        var kinds = DBC.monsters.Values.Where(static kind => kind.awakenEffect == AWAKEN_EFFECT.AE_IMPROVE_SPELL).ToList();
        Assert.NotEmpty(kinds);
        foreach (var kind in kinds)
        {
            pb_monster.RawMonster with(int star) => MonsterRecords.create(7, MonsterRecords.body(kind.id), star, 50).ToBuilder().ClearSpell()
                .AddRangeSpell(Enumerable.Range(0, 4).Select(static i => MonsterSpell.CreateBuilder().SetIndex(i).SetLevel(2 + i % 2).Build())).Build();
            static IEnumerable<(int, int, int?)> told(runtime.monster.Monster monster) => monster.skills.Select(static skill => (skill.templateId, skill.level, skill.priority?.index));
            var (awakened, met) = (new runtime.monster.Monster(with(5)), new runtime.monster.Monster(with(6)));
            awakened.applySkillAI();
            awakened.stat.star = 6;
            awakened.checkAwakenSkill();
            Assert.Contains(awakened.skills, skill => skill.templateId == kind.awakenEffectParam2);
            Assert.Equal(told(met), told(awakened));
            var fighter = team(monster(kind.id, 6, 50).ToBuilder().ClearSpell().AddRangeSpell(with(6).SpellList).Build())[0];
            Assert.Equal(met.skills.Select(static skill => skill.templateId), fighter.moves.Select(static move => move.template));
        }
    }

    /// <summary>Nobody spends ten points on what he has.</summary>
    [Fact]
    public void talents_teach_skills_that_nobody_of_that_kind_has()
    {
        _ = tables;
        var lessons = DBC.talentLevels.Values.SelectMany(static levels => levels.Values).Where(static row => row.effectType == TALENT_EFFECT_TYPE.TET_ADD_PASSIVE).ToList();
        Assert.Equal(DBC.talentByTag.Count, lessons.Count);
        foreach (var lesson in lessons)
            foreach (var kind in DBC.monsters.Values.Where(kind => kind.canSummon && kind.tags.Contains(DBC.talents[lesson.talent].tag)))
            {
                var learned = monster(kind.id, 6, 60).ToBuilder().AddTalentLevel(Monster.Types.TalentLevelEntry.CreateBuilder().SetKey(lesson.talent).SetValue(lesson.level)).Build();
                Assert.True(team(learned)[0].moves[^1] is { isLent: true } move && move.template == lesson.effectParam1, $"{kind.name} learns nothing from {DBC.talents[lesson.talent].name}.");
            }
    }

    /// <summary>None of them holds between two who are fresh, and each does as soon as one of these things has happened.</summary>
    [Fact]
    public void a_skill_waits_for_the_moment_that_its_owner_has_chosen()
    {
        static SpellAI setting(int skill, SPELL_PRIORITY priority, int situation = 0) => SpellAI.CreateBuilder().SetNumber(skill).SetPriority(priority).SetSituation(situation).Build();
        Action<Ground, Fighter, Fighter>[] events =
        [
            static (_, own, _) => own.hp = own.maxHp / 3,
            static (_, _, enemy) => enemy.gauge = Fighter.fullGauge * 0.8,
            static (ground, own, _) => ground.add(own, BUFF_TYPE.DEBUFF_ATTACK, 2, out var _),
            static (ground, _, enemy) => ground.add(enemy, BUFF_TYPE.BUFF_ATTACK, 2, out var _),
            static (ground, _, enemy) => ground.fighters.AddRange(Muster.enemies([new() { template = 101, star = 1, level = 1 }, new() { template = 101, star = 1, level = 1 }], 2)),
            static (ground, _, _) =>
            {
                ground.fighters[1].hp = 0;
                ground.checkFall(ground.fighters[1], null);
            },
        ];
        bool uses(int situation, Action<Ground, Fighter, Fighter>? happens)
        {
            var members = new[] { 102, 201 }.Select((kind, i) => Formation.member(i + 1, monster(kind, 6, 60))
                .AddRangeSpell([setting(1, SPELL_PRIORITY.SP_LOW), setting(2, SPELL_PRIORITY.SP_HIGH, situation), setting(3, SPELL_PRIORITY.SP_LOW)]).Build());
            var own = Muster.team(Team.CreateBuilder().AddRangeMember(members).Build(), BATTLE_SCENE.ARENA);
            var ground = new Ground(new Random(1), Rules.usual) { fighters = [.. own, .. Muster.enemies([new() { template = 101, star = 1, level = 1 }])] };
            happens?.Invoke(ground, own[0], ground.fighters[^1]);
            return own[0].nature.decide(own[0], ground.fighters)!.number == 2;
        }
        foreach (var row in DBC.skillSituations.Values.Where(static row => row.situation != AI_SITUATION.AS_ANY))
            Assert.True(!uses(row.id, null) && events.Count(happens => uses(row.id, happens)) == 1, $"'{row.description}' is not the moment.");
    }

    [Fact]
    public void monsters_choose_skills_as_their_owners_want()
    {
        static SpellAI setting(int skill, SPELL_PRIORITY priority, int situation = 0) =>
            SpellAI.CreateBuilder().SetNumber(skill).SetPriority(priority).SetSituation(situation).Build();
        int choose(params SpellAI[] settings)
        {
            var member = Formation.member(1, monster(102, 6, 60)).AddRangeSpell(settings);
            var fighters = Muster.team(Team.CreateBuilder().AddMember(member).Build(), BATTLE_SCENE.ARENA);
            return fighters[0].nature.decide(fighters[0], [.. fighters, .. Muster.enemies([new() { template = 101, star = 1, level = 1 }])])!.number;
        }
        int several = DBC.skillSituations.Values.First(static row => row.situation == AI_SITUATION.AS_ALIVE_ENEMY_COUNT_GE).id;
        Assert.Equal(3, choose());
        Assert.Equal(1, choose(setting(1, SPELL_PRIORITY.SP_HIGH), setting(2, SPELL_PRIORITY.SP_LOW), setting(3, SPELL_PRIORITY.SP_MID)));
        Assert.Equal(2, choose(setting(1, SPELL_PRIORITY.SP_LOW), setting(2, SPELL_PRIORITY.SP_MID), setting(3, SPELL_PRIORITY.SP_HIGH, several)));
    }
}
