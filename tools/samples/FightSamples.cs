/*
 * Stages fights for screenshots of effects that are not plain blows. Nearly all methods go through
 * fight(), which shows a battle and, after the given seconds, hands a callback the fighters of
 * both sides. The callback changes the battle data first and then tells the scene, the canvas or
 * an event listener, which mostly receive just an id and have to look up the rest. Runtime.battle
 * and BattleHelper.scene are shared by the whole file, so a callback must not run before its
 * battle stands. fightStance differs: it edits the queued opening frame at once, with no delay.
 */
using commdef;
using pb_battle;
using runtime.battle;
using Cast = pb_battle.Cast;
using Unit = runtime.battle.Unit;

namespace samples;

/// <summary>What can happen to fighters beside blows, at its best moment.</summary>
[Place("")]
sealed class FightSamples : Samples
{
    /// <summary>
    /// A skill id that fightLent compares in a pattern, which is why it has to be a constant.
    /// </summary>
    const int roughEdges = 33;
    /// <summary>
    /// The two default sides, four names each. Callbacks index up to own[3] and other[3], so a
    /// shorter list would break them.
    /// </summary>
    static readonly string[] team = ["Dovrel", "Rillo", "Gullock", "Halcyra"], others = ["Karsk", "Solwin", "Pyrel", "Skorrel"];

    protected internal override void prepare() => new FieldSamples().prepare();

    /// <summary>
    /// Read it inside a callback. While another kind of scene is up the cast throws, and with no
    /// scene the first use fails.
    /// </summary>
    static SceneBattle scene => (SceneBattle)BattleHelper.scene!;
    /// <summary>
    /// Reserves are left out, and sorting by id gives the same index to the same fighter whatever
    /// order the dictionary yields. The array is a snapshot, so units added later are missing from
    /// it.
    /// </summary>
    static Unit[] side(BATTLE_CAMP camp) => [.. Runtime.battle.units.Values.Where(unit => unit.camp == camp && !unit.isReserve).OrderBy(static unit => unit.id)];

    /// <summary>
    /// The sides are collected when the time is up, not when the call is made, because the units
    /// come from the battle that show() sets up. Leaving out enemies means the default four.
    /// </summary>
    static void fight(double time, Action<Unit[], Unit[]> then, int place = 1, BATTLE_TYPE type = BATTLE_TYPE.BTL_SCENARIO, string[]? enemies = null) =>
        FieldSamples.after(() => FieldSamples.show(place, type, team, enemies ?? others), time, () => then(side(BATTLE_CAMP.ALLY), side(BATTLE_CAMP.ENEMY)));

    /// <summary>
    /// Buff ids continue from the number of buffs the unit holds: on a unit without buffs, two new
    /// ones get 1 and 2 as the list grows. The scene is told once, after the last buff is in.
    /// </summary>
    static void bless(Unit unit, params BUFF_TYPE[] buffs)
    {
        foreach (var buff in buffs) unit.buff.addBuff(runtime.battle.Buff.fromProto(BuffInfo.CreateBuilder().SetId(unit.buff.list.Count + 1).SetType(buff).SetDuration(2).Build()));
        scene.updateBuff(unit.id);
    }

    /// <summary>Ice, stone, a bomb, something that bites, somebody who hides, and somebody who hangs its head.</summary>
    public void fightTroubles() => fight(5, static (own, other) =>
    {
        bless(other[0], BUFF_TYPE.DEBUFF_FREEZE);
        bless(other[1], BUFF_TYPE.SPBUFF_PETRIFIED);
        bless(other[2], BUFF_TYPE.DEBUFF_BOMB);
        bless(other[3], BUFF_TYPE.DEBUFF_FROSTBITE, BUFF_TYPE.DEBUFF_SEAL);
        bless(own[0], BUFF_TYPE.BUFF_STEALTH);
        bless(own[1], BUFF_TYPE.DEBUFF_DIZZY);
    });

    public void fightRevival() => fight(4.8, static (own, _) =>
    {
        // The flag changes before the scene is told, here and in the revival below.
        own[0].isDied = true;
        scene.dieUnit(own[0].id);
        // The 1.9 seconds leave the fallen fighter on the ground for a while before own[3] is
        // named in its revival, so the side needs four fighters.
        UIClock.invoke(1.9, () =>
        {
            own[0].isDied = false;
            scene.reviveUnit(own[0].id, 0, own[3].id);
        });
    });

    /// <summary>Somebody has become a Glowmote.</summary>
    public void fightChanged() => fight(6.6, static (_, other) =>
    {
        // transformUnit gets no more than the id, so the new template must already be in the unit
        // when it is called.
        other[1].template = DBC.monsters[DBC.monsterConstants.rainbowmonId];
        bless(other[1], BUFF_TYPE.DEBUFF_SHEEP);
        scene.transformUnit(other[1].id);
    });

    /// <summary>One has shut all his plates, and has other skills in there.</summary>
    public void fightStance()
    {
        // The leader of the usual team is replaced and the other three stay. No delay here: the
        // next lines run as soon as show() returns.
        FieldSamples.show(1, BATTLE_TYPE.BTL_SCENARIO, ["Noctrul", .. team.Skip(1)], others);
        // Takes the unit out of the first queued frame that carries an init, not out of
        // Runtime.battle.units. First throws if no such frame is queued.
        var shut = Runtime.battle.frameQueues[1].frames.First(static frame => frame.init != null).init!.data.camps.ally.units[0];
        shut.stance = shut.template.stance!.stance;
        // The stance's own skills replace the fighter's, numbered from 1 in table order and at
        // level 1.
        shut.resetSkill([.. shut.template.stance.skills.Select(static (skill, i) => SpellInfo.CreateBuilder().SetNumber(i + 1).SetTemplate(skill).SetLevel(1).Build())]);
    }

    /// <summary>Where somebody fell another one climbs out of the ground, with a small bar.</summary>
    public void fightSapling() => fight(5, static (_, other) =>
    {
        // The newcomer takes over both positions of other[2], the last of the three enemies listed
        // below, before that one is removed.
        var sapling = FieldSamples.fighter(1, BATTLE_CAMP.ENEMY, "Thessel^", 9);
        (sapling.serverPosition, sapling.position) = (other[2].serverPosition, other[2].position);
        scene.removeUnit(other[2].id);
        // The swap has to be made in three places: the scene, the unit dictionary and the camp of
        // stage 1. If one is forgotten, they disagree about who is on the field.
        Runtime.battle.units[sapling.id] = sapling;
        var camp = Runtime.battle.getStage(1)!.camps.enemy;
        camp.units.Remove(other[2]);
        camp.units.Add(sapling);
        // By now the sapling is in the dictionary, where an id can be looked up.
        later(0.6, () => scene.summonUnits([sapling.id]));
    }, enemies: ["Hollowgrum!", "Rootham+", "Mossiel+"]);

    /// <summary>One has just been swallowed, another one is out again.</summary>
    public void fightSwallowed() => fight(6.95, static (own, other) =>
    {
        // These two get the buff and keep it, while other[2] just has its fading played, without
        // having been given the buff here.
        bless(other[0], BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED);
        bless(own[2], BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED);
        scene.fadeBuff(other[2].id, BUFF_TYPE.SPBUFF_TRANSFORM_DEVOURED);
    });

    /// <summary>
    /// Nobody dies for this: the event alone, with a unit's id and its loot, sets off the drop.
    /// </summary>
    public void fightCoins() => fight(6.3, static (_, other) =>
        sys.dispatch(BattleEvent.KILL_DROP, other[1].id, KillLoot.CreateBuilder().SetGoldTotal(1200).SetGoldHeapCount(6).SetDiamond(5).SetMysticScroll(1).Build()));

    public void fightDice() => fight(6.75, static (own, other) =>
    {
        // One throw from the single enemy to each fighter of the player's side. The fourth
        // argument is i + 2, so four fighters get 2, 3, 4 and 5. The roles of both ends must exist
        // in the scene, or the lookup fails.
        for (int i = 0; i < own.Length; i++)
            scene.playProjectile(scene.getRole(other[0].id)!.curAnchor.bodyAnchor!.position, scene.getRole(own[i].id)!.curAnchor.bodyAnchor!.position, 0.7f, i + 2,
                PrefabHelper.getPrefab(PREFAB_TYPE.EFFECT, "common/dice")!, 1);
    }, enemies: ["Brinegarth!"]);

    /// <summary>
    /// Uses the second skill of the first fighter, which therefore needs at least two.
    /// </summary>
    public void fightFailed() => fight(6.5, static (own, _) =>
        scene.playFailedCast(1, CastFailed.CreateBuilder().SetStageId(1).SetCasterId(own[0].id).SetSpellId(own[0].skills[1].templateId).Build()));

    /// <summary>The later the phase, the more the ground shakes.</summary>
    public void fightQuake() => quake(0);
    public void fightFury() => quake(1);

    /// <summary>
    /// The lambda is not static because it captures phase.
    /// </summary>
    static void quake(int phase) => fight(5.6, (own, other) =>
    {
        // Set before the cast is played, so that the cast finds the wanted phase.
        Runtime.battle.getStage(1)!.phase = phase;
        var shoot = CastShoot.CreateBuilder().AddRangeAffect(own.Select(static unit => CastAffect.CreateBuilder().SetTargetId(unit.id).Build()));
        // One cast with one shot that hits the whole side. divide() returns groups, and the first
        // is the one played.
        scene.playTurnCast(1, CastGroup.divide(Cast.CreateBuilder().AddCastInfo(CastInfo.CreateBuilder().SetCasterId(other[0].id).SetSpellId(other[0].skills[0].templateId).AddShoot(shoot)).Build())[0], false);
    }, enemies: ["Hollowgrum!"]);

    /// <summary>What happens by itself says so, with a spark to whom it concerns.</summary>
    public void fightTrigger() => fight(6.84, static (own, other) =>
        BubblePlayer.play(Bubble.CreateBuilder().SetUnitId(other[1].id).AddTriggerEffect(EffectTrigger.CreateBuilder().SetCasterId(own[2].id).SetSpellId(own[2].skills[^1].templateId)).Build()));

    /// <summary>Festivals lend two skills, and talents teach one: there are never more.</summary>
    public void fightLent() => fight(5.3, static (own, _) =>
    {
        // Collects the skills marked external plus the one with id 33. They share number 10, and
        // own[0] is their owner.
        own[0].externalSkills = [.. DBC.skills.Values.Where(static skill => skill is { isExternal: true } or { id: roughEdges }).Select(skill => new runtime.monster.Skill(SpellInfo.CreateBuilder().SetTemplate(skill.id).SetLevel(1).SetNumber(10).Build(), own[0].id))];
        // Comes after the new list is assigned and before the buttons are shown, so that both work
        // with the lent skills.
        own[0].createSkillDict();
        FramePlayer.canvas!.showOperate();
    });

    /// <summary>Who watches sees what a fighter can choose from.</summary>
    public void fightWatched() => fight(5.3, static (own, _) =>
    {
        // The unit is chosen first, then the skill list gives way to the bar.
        Runtime.battle.operatingUnit = own[1];
        FramePlayer.canvas!.hideSkillList();
        scene.showSkillBar();
    });

    /// <summary>The moment of Umbrec's last skill has come, and its button shines.</summary>
    public void fightMoment() => FieldSamples.after(static () => FieldSamples.show(1, BATTLE_TYPE.BTL_SCENARIO, ["Umbrec", .. team.Skip(1)], others), 5.3, static () =>
    {
        // fight() would bring the usual team, so this scene is shown by hand and the side is
        // fetched here. The hp must change before showOperate, which draws the buttons for the
        // fighter as he is then.
        side(BATTLE_CAMP.ALLY)[0].hp.setHp(300);
        FramePlayer.canvas!.showOperate();
    });

    /// <summary>A lesson points at the signs of two schools.</summary>
    public void fightLesson() => fight(6, static (own, other) =>
    {
        // First throws if the table has no lesson of this type. Its two parameters are then
        // overwritten with ids of fighters who really stand on the field.
        var lesson = DBC.battleIntros.Values.First(static row => row.type == BATTLE_INTRO_TYPE.BIT_ATTACK);
        (lesson.param1, lesson.param2) = (own[0].id, other[0].id);
        sys.dispatch(IntroEvent.DISPLAY, lesson);
    });

    /// <summary>A live match: one of each side waits for a swap.</summary>
    public void fightReserves() => FieldSamples.after(() => FieldSamples.show(21, BATTLE_TYPE.BTL_RTA_FRIENDLY, [.. team, "Umbrec~"], [.. others, "Askit~"]), 5, static () =>
    {
        // side() skips reserves, so they are taken straight from the dictionary, from both camps.
        foreach (var waiting in Runtime.battle.units.Values.Where(static unit => unit.isReserve)) bless(waiting, BUFF_TYPE.BUFF_HOT, BUFF_TYPE.DEBUFF_DEFENSE);
        FramePlayer.canvas!.setReserveUnit(Runtime.battle.units.Values.First(static unit => unit.isReserve));
    });
}
