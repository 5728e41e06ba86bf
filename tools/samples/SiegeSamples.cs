/*
 * Builds a guild, its members' defences and a war in Runtime.siege, and opens the siege windows on
 * them. prepare sets the phase before the war, with formations, presets and past results. Views of
 * the war itself call beginWar first, which fills warInfo; enemy and whatever else reads warInfo
 * fail before that. defence, camp, keep and logs turn small numbers into records, so that ids,
 * teams and results agree between windows. Answers that a server would send are dispatched by hand
 * after a short wait.
 */
using commdef;
using pb_siege;

namespace samples;

/// <summary>The player's defences before a siege, and what has become of one of them.</summary>
sealed class SiegeSamples : Samples
{
    static readonly string[] rivals = ["Maudlin", "Corvane", "Tobrin", "Ysolde", "Perrick"];
    static readonly string[] mates = ["Tilda", "Oswin", "Bram", "Wenna", "Maren"];
    /// <summary>
    /// Four teams of three need twelve monsters in the main list. Mates have user ids 200 to 204
    /// and rivals 100 to 104, apart from the player's own.
    /// </summary>
    const int teams = 4, size = 3, firstMate = 200;

    static long me => Runtime.user.id;
    /// <summary>
    /// Team 1 is the fourth to sixth monster. With a shorter list the last teams come out smaller
    /// or empty, without an error.
    /// </summary>
    static IEnumerable<runtime.monster.Monster> team(int number) => Runtime.monster.getMainList().Skip(size * number).Take(size);
    static int[] kinds(int number) => [.. team(number).Select(static monster => monster.templateId)];

    protected internal override void prepare()
    {
        var guild = Runtime.guild = new() { profile = new(pb_guild.GuildInfo.CreateBuilder().SetId(1).SetName("Silver Lanterns").Build()) };
        var member = guild.addMember(pb_guild.MemberInfo.CreateBuilder().SetUserId(me).SetName(Runtime.user.name).SetLevel(Runtime.user.level).SetArenaTier(TIER.TIER_GOLD1).SetOfficial(GUILD_OFFICIAL.GO_LEADER).Build());
        var siege = Runtime.siege = new() { serverPhase = GLOBAL_PHASE.GP_PREPARATION, phaseTime = new(1500) };
        var defences = new runtime.siege.WarDefenser(me);
        siege.members[me] = new(member) { defenser = defences, contribution = new(Contribution.CreateBuilder().SetUserId(me).SetContribution_(40).Build()) { percent = 1 } };
        // Each team is stored twice under the same id, i + 1: in myFormation with the player's
        // monster ids, in defences as a brief with templates and results.
        for (int i = 0; i < teams; i++)
        {
            siege.myFormation.add(i + 1, [.. team(i).Select(static (monster, place) => pb_common.FormationMonster.CreateBuilder().SetPosition(place + 1).SetMonsterId(monster.id).Build())]);
            defences.update(defence(i));
        }
        foreach (var (i, name) in mates.Index())
        {
            var mate = guild.addMember(pb_guild.MemberInfo.CreateBuilder().SetUserId(firstMate + i).SetName(name).SetLevel(52 - 3 * i).SetArenaTier(TIER.TIER_SILVER3 - i).Build());
            var theirs = new runtime.siege.WarDefenser(mate.id);
            // Shifted by one team: the first mate gets formation 2, the fourth wraps to formation
            // 1 and the fifth has 2 again.
            theirs.update(defence((i + 1) % teams));
            siege.members[mate.id] = new(mate) { defenser = theirs, contribution = new(Contribution.CreateBuilder().SetUserId(mate.id).SetContribution_(30 - 6 * i).Build()) { percent = 0.2f } };
        }
        // The first mate has formation 2 already; this adds 3 and 4, so that one mate has several
        // to show.
        for (int i = 2; i < teams; i++) siege.members[firstMate].defenser!.update(defence(i));
        // Each slot names a formation that was made above: 1 of the player, 2 of the first mate, 3
        // of the second. Preset 2 stays empty and preset 3 has one slot.
        siege.presets.init([Preset.CreateBuilder().SetNumber(1).AddSlot(PresetSlot.CreateBuilder().SetUserId(me).SetFormationId(1)).AddSlot(PresetSlot.CreateBuilder().SetUserId(firstMate).SetFormationId(2)).AddSlot(PresetSlot.CreateBuilder().SetUserId(firstMate + 1).SetFormationId(3)).Build(), Preset.CreateBuilder().SetNumber(2).Build(), Preset.CreateBuilder().SetNumber(3).AddSlot(PresetSlot.CreateBuilder().SetUserId(me).SetFormationId(2)).Build()]);
        var helper = siege.members[firstMate].attackRecord;
        helper.logs = logs(false, mates[0]);
        helper.queryTimeout.reset(60);
        // Six hours lie between the sieges, and the places rotate: 1, 2, 3, then 2, 3, 1, then 3,
        // 1, 2.
        for (int i = 0; i < 3; i++) siege.logs.Add(new(LogSiegeSummary.CreateBuilder().SetTime(Runtime.time.utc - 21600 * i).AddGuild(camp(1, "Silver Lanterns", 1 + i)).AddGuild(camp(2, "Ashen Crown", 1 + (i + 1) % 3)).AddGuild(camp(3, "Mosskin", 1 + (i + 2) % 3)).Build()));
    }

    /// <summary>
    /// Defence 0 has 12 wins and 3 losses in all, defence 3 six of each. The current results add up
    /// to three; an i above 3 would make the wins negative.
    /// </summary>
    static FormationBrief defence(int i) => FormationBrief.CreateBuilder().SetId(i + 1).SetTotalVictoryCount(12 - 2 * i).SetTotalLoseCount(3 + i).SetCurVictoryCount(3 - i).SetCurLoseCount(i)
        .AddRangeMonster(team(i).Select(static (monster, place) => MonsterBrief.CreateBuilder().SetPosition(place + 1).SetTemplate(monster.templateId).SetStar(monster.star).SetLevel(monster.level).Build())).Build();

    /// <summary>
    /// Points fall with the place: half the victory points for the second, a third for the third.
    /// place must not be zero. beginWar takes out only the Camp and sets other points.
    /// </summary>
    static LogSiegeSummary.Types.LogGuild.Builder camp(int id, string name, int place) =>
        LogSiegeSummary.Types.LogGuild.CreateBuilder().SetRank(place).SetCamp(Camp.CreateBuilder().SetCampId(id).SetGuildId(id).SetGuildName(name).SetPoint(DBC.siegeConstants.resourcePointVictory / place).SetTier(TIER.TIER_SILVER1 + place));

    /// <summary>
    /// Camp 1 is the player's in both directions; isDefense swaps the sides. Rivals come from camps
    /// 2 and 3 in turn, attackers win the first and the fourth battle, and the battles lie 15
    /// minutes apart, newest first.
    /// </summary>
    static List<runtime.siege.SiegeBattleLog> logs(bool isDefense, string own) => [.. rivals.Select((rival, i) => new runtime.siege.SiegeBattleLog(BattleLog.CreateBuilder()
        .SetMyCampId(1).SetAttackerCamp(isDefense ? 2 + i % 2 : 1).SetDefenserCamp(isDefense ? 1 : 2 + i % 2).SetAttackerName(isDefense ? rival : own).SetDefenserName(isDefense ? own : rival).SetKeepId(i + 1)
        .SetAttackerWin(i % 3 == 0).SetTime(Runtime.time.utc - 900 * (i + 1)).SetReplayId(i).AddRangeAttackFormation(kinds(i % teams)).AddRangeDefenseFormation(kinds((i + 1) % teams)).Build(), isDefense))];

    public void siegeDefences() => open(WINDOW_ID.SIEGEFORMS);
    public void siegeMate() => open(WINDOW_ID.SIEGEFORMS, Runtime.siege!.getMember(firstMate));

    public void siegeMateAttacks()
    {
        siegeMate();
        later(0.2, static () => select(WINDOW_ID.SIEGEFORMS, 1));
    }

    public void siegeTeam() => open(WINDOW_ID.SIEGEPLACEMENT, Runtime.siege!.myFormation.get(1));

    public void siegeDefenceLog()
    {
        open(WINDOW_ID.SIEGEDEFLOG, Runtime.siege!.getAllyFormation(me, 1));
        later(0.2, static () => sys.dispatch(SiegeNotification.DEFENSE_LOG_RESULT, new runtime.siege.DefLogResult { userId = me, formationId = 1, logs = logs(true, Runtime.user.name) }));
    }

    public void siegeResults()
    {
        open(WINDOW_ID.SIEGEINFO);
        later(0.2, static () => sys.dispatch(SiegeNotification.CONTRI_RESULT));
    }

    public void siegePast()
    {
        open(WINDOW_ID.SIEGEINFO);
        later(0.2, static () =>
        {
            select(WINDOW_ID.SIEGEINFO, 1);
            sys.dispatch(SiegeNotification.SUMMARY_RESULT);
        });
    }

    public void siegePractice()
    {
        enlist(Setting.formation.getFormation(BATTLE_SCENE.SIEGE));
        open(WINDOW_ID.PRESIEGE, Runtime.siege!.getAllyFormation(me, 2));
    }

    public void siegeAttack()
    {
        beginWar();
        open(WINDOW_ID.PRESIEGE, enemy.slots[0]);
        // This keep lets in no more than twelve stars.
        later(0.3, static () =>
        {
            foreach (int row in (int[])[10, 16, 21]) part<DataListVirtual>(WINDOW_ID.PRESIEGE, "monsterList").onClick!(row);
        });
    }

    /// <summary>
    /// An attribute on the method goes before one on the class, so this view stands on a battle
    /// scene instead of the usual place.
    /// </summary>
    [Place("hollow", SCENE.BATTLE)]
    public void siegeResult()
    {
        beginWar();
        Runtime.battle.info = new() { battleType = BATTLE_TYPE.BTL_SIEGE };
        Runtime.battle.siegeResult = new(S_BATTLE_RESULT.CreateBuilder().SetBattleResult(BATTLE_RESULT.BR_WIN).SetTargetGuildName("Ashen Crown").SetTargetUserId(101).SetTargetFormationId(1)
            .SetKeepBefore(keep(6, 2, 5, 1)).SetContribution(12).Build());
        open(WINDOW_ID.RESULT);
        wait(5);
    }

    static void beginWar(GLOBAL_PHASE phase = GLOBAL_PHASE.GP_WAR_FIRSTHALF, WAR_STATUS status = WAR_STATUS.WS_NONE)
    {
        var siege = Runtime.siege!;
        (siege.serverPhase, siege.phaseTime) = (phase, new(4320));
        // The ids match those that keep gives its slots, so a keep of up to five slots finds a
        // name for each.
        var members = rivals.Select(static (name, i) => Participant.CreateBuilder().SetUserId(100 + i).SetUserName(name).SetUserLevel(50 - i).SetArenaTier(TIER.TIER_SILVER1 + i).Build());
        // The counts of the camps are written by hand and go with the keeps below: camp 1 owns
        // keeps 1 to 3, camp 2 owns 4 and 6, camp 3 the others, one of them alone and one not
        // ready for another 504 seconds.
        siege.warInfo = new(WarInfo.CreateBuilder().SetStatus(status).SetPostwarEndUtc(Runtime.time.utc + 1500)
            .AddCamp(camp(1, "Silver Lanterns", 1).Camp.ToBuilder().SetPoint(5840).SetKeepCountActive(3).AddParticipant(Participant.CreateBuilder().SetUserId(me).SetUserName(Runtime.user.name).SetUserLevel(Runtime.user.level).SetArenaTier(TIER.TIER_GOLD1)))
            .AddCamp(camp(2, "Ashen Crown", 2).Camp.ToBuilder().SetPoint(4120).SetKeepCountActive(2).AddRangeParticipant(members)).AddCamp(camp(3, "Thorn and Thimble", 3).Camp.ToBuilder().SetPoint(6310).SetKeepCountActive(3).SetKeepCountAlone(1))
            .AddKeep(keep(1, 1, 5, 0)).AddKeep(keep(2, 1, 5, 3)).AddKeep(keep(3, 1, 4, 0)).AddKeep(keep(4, 2, 5, 0)).AddKeep(keep(5, 3, 4, 0).SetIsAlone(true)).AddKeep(keep(6, 2, 5, 1))
            .AddKeep(keep(7, 3, 5, 0)).AddKeep(keep(8, 3, 5, 4)).AddKeep(keep(9, 3, 3, 0).SetPrepareEndTime(Runtime.time.utc + 504)).Build());
        siege.getMember(me)!.attacker = new(me) { energy = 21 };
        // Slot i gets team i % 4 and 5 + i wins, so the third slot has team 2 and 7 wins; a fifth
        // would have team 0 again.
        foreach (var (i, slot) in enemy.slots.Index())
            slot.formation = new(FormationEnemy.CreateBuilder().SetUserId(slot.userId).SetFormationId(1).SetTotalVictoryCount(5 + i).SetTotalLoseCount(2).AddRangeMonster(kinds(i % teams).Select(static (kind, place) => pb_common.MonsterEnemy.CreateBuilder().SetPosition(place + 1).SetTemplate(kind).SetStar(6).SetLevel(55).Build())).Build(), 2);
        enemy.marked = true;
        enemy.cooldownQuery();
    }

    /// <summary>Its last defences have been beaten, those of the player's own keeps by the next guild.</summary>
    static Keep.Builder keep(int id, int camp, int slots, int taken) => Keep.CreateBuilder().SetKeepId(id).SetCampId(camp)
        .AddRangeSlot(Enumerable.Range(0, slots).Select(i => KeepSlot.CreateBuilder().SetUserId(100 + i).SetFormationId(1).AddRangeTaker(i >= slots - taken ? [SlotTaker.CreateBuilder().SetCampId(camp == 1 ? 2 : 1).SetUserId(me).Build()] : []).Build()));

    static runtime.siege.Keep enemy => Runtime.siege!.warInfo!.keeps[5];

    public void siegeKeep()
    {
        beginWar();
        var busy = enemy.slots[1];
        Runtime.siege!.warInfo!.attackingList[firstMate] = new(Attacking.CreateBuilder().SetPlayerId(firstMate).SetKeep(busy.keepId).SetSlotUserId(busy.userId).SetSlotFormationId(busy.formationId).Build());
        open(WINDOW_ID.SIEGEKEEP, enemy);
    }

    public void siegeTurns()
    {
        beginWar();
        var target = enemy.slots[0];
        Runtime.siege!.warInfo!.reserveList = [.. Enumerable.Range(firstMate, 3).Select(mate => new runtime.siege.AttackingMember(Attacking.CreateBuilder().SetPlayerId(mate).SetKeep(target.keepId).SetSlotUserId(target.userId).SetSlotFormationId(target.formationId).Build()))];
        open(WINDOW_ID.SIEGE_RESERVE, target);
    }

    /// <summary>
    /// The keep window also takes a preset instead of a keep.
    /// </summary>
    public void siegePlan() => open(WINDOW_ID.SIEGEKEEP, Runtime.siege!.presets.get(1));
    public void siegeFill() => open(WINDOW_ID.SIEGEMODIFY, Runtime.siege!.presets.get(1));
    public void siegeHome() => open(WINDOW_ID.SIEGEBASE, SIEGE_CAMP.BLUE);

    public void siegeCamp()
    {
        beginWar();
        open(WINDOW_ID.CAMPINFO, Runtime.siege!.warInfo!.camps[1]);
    }

    static void openMap()
    {
        open(WINDOW_ID.SIEGEMAP);
        open(WINDOW_ID.SIEGE);
    }

    public void siege()
    {
        beginWar();
        openMap();
        // The message comes at 0.7 seconds, and the wait of 1.5 keeps the picture back for 0.8
        // more, while the news is on show.
        later(0.7, static () => Runtime.chat.add(new runtime.chat.SiegeMessage(pb_chat.SiegeMessage.CreateBuilder().SetCampId(1).SetSiegeEvent(pb_chat.SiegeEvent.CreateBuilder()
            .SetType(pb_chat.SIEGE_EVENT.SE_BATTLE_LOSE).SetUserName("Altomar").SetKeep(pb_chat.SiegeKeep.CreateBuilder().SetCampId(2).SetKeepId(5)).SetCampId(2)).Build())));
        wait(1.5);
    }

    /// <summary>
    /// Without beginWar the phase is still the preparation set in prepare.
    /// </summary>
    public void siegePlanning() => openMap();
    public void siegeHelp() => open(WINDOW_ID.HELPCONT, new runtime.common.GameSubhelpData { data = DBC.siegeHelps[1] });

    public void siegeAftermath()
    {
        beginWar(GLOBAL_PHASE.GP_POSTWAR, WAR_STATUS.WS_POSTWAR);
        openMap();
    }

    public void siegeMark()
    {
        siege();
        // siege has started its timers, so the mark shows at 0.2 seconds, the message at 0.7, and
        // the picture waits for 1.5.
        later(0.2, static () => sys.dispatch(SiegeEvent.SHOW_MARK, enemy));
    }
}
