/*
 * Sends the requests that strengthen monsters with materials or change their physique, and turns
 * the answers into notifications. Most answers pass through modified, which dispatches
 * MODIFY_COMPLETE or MODIFY_FAILED; the notification of the particular upgrade follows only on
 * success. Evolution plans are trees, which makeProtoEvolve copies into nested messages. The one
 * state kept here is Runtime.monster.pendingPhysique: the answer to a reset fills it and the
 * answer to a confirmation clears it.
 */
using op;
using pb_monster;
using runtime.monster;

namespace module.service;

/// <summary>Makes monsters stronger with others. What they have become comes as changes; the answers tell the windows what to play.</summary>
public sealed partial class MonsterService
{
    void listenToUpgrades()
    {
        recv<S_POWERUP>(powerupHandler);
        recv<S_POWERUP_BOTTLE>(powerupBottleHandler);
        recv<S_EVOLVE>(evolveHandler);
        recv<S_MAKE_EVOLVEMON>(unitizeHandler);
        recv<S_TRANSFER>(transferHandler);
        recv<S_TRANSFER_STORAGE>(transferStorageHandler);
        recv<S_RESET_PHYSIQUE>(physiqueResetHandler);
        recv<S_CONFIRM_PHYSIQUE>(physiqueConfirmHandler);
    }

    /// <summary>
    /// Materials travel in two lists: monsters from the bag by their id, and stored ones by the key
    /// that getKeys finds for them.
    /// </summary>
    public void powerup(int monsterId, List<int> materialIds, List<int> storedIds, int devilmon, int lesserDevilmon, int expBottles, int soulmon) =>
        send(OPCODE.MONSTER_C_POWERUP, C_POWERUP.CreateBuilder()
            .SetMonsterId(monsterId).AddRangeMaterialMonsterId(materialIds).AddRangeStorage(getKeys(storedIds))
            .SetUseDevilmonCount(devilmon).SetUseDevilmon4Count(lesserDevilmon).SetUseExpbottleCount(expBottles).SetUseSoulmonCount(soulmon).Build());

    /// <summary>Fills the bottle that keeps experience.</summary>
    public void powerupBottle(List<int> materialIds, List<int> storedIds) =>
        send(OPCODE.MONSTER_C_POWERUP_BOTTLE, C_POWERUP_BOTTLE.CreateBuilder().AddRangeMaterialMonsterId(materialIds).AddRangeStorage(getKeys(storedIds)).Build());

    public void evolve(int monsterId, List<int> materialIds, List<int> storedIds, List<runtime.monster.EvolveMonster> plans, int cardCount)
    {
        // The star is read from the monster at the moment of the request and serves for the simple
        // materials and the cards. Nothing is sent for a monster that is not held.
        if (Runtime.monster.get(monsterId) is not { star: var star }) return;
        send(OPCODE.MONSTER_C_EVOLVE, C_EVOLVE.CreateBuilder().SetMonsterId(monsterId)
            .AddRangeMonster(makeProtoEvolves(star, materialIds, plans))
            .AddRangeMonster(Enumerable.Repeat(makeProtoEvolvemon(star), cardCount)).AddRangeStorage(getKeys(storedIds)).Build());
    }

    /// <summary>Turns monsters into cards that stand for them in evolutions.</summary>
    public void unitize(int star, List<int> materialIds, List<int> storedIds, List<runtime.monster.EvolveMonster> plans) =>
        send(OPCODE.MONSTER_C_MAKE_EVOLVEMON, C_MAKE_EVOLVEMON.CreateBuilder().SetStar(star)
            .AddRangeMonster(makeProtoEvolves(star, materialIds, plans)).AddRangeStorage(getKeys(storedIds)).Build());

    /// <summary>Gives a monster the physique of another one of its kind.</summary>
    public void transfer(int monsterId, int materialId) =>
        send(OPCODE.MONSTER_C_TRANSFER, C_TRANSFER.CreateBuilder().SetSrcMonsterId(monsterId).SetDestMonsterId(materialId).Build());

    public void transferStorage(int monsterId, int storedId)
    {
        var request = C_TRANSFER_STORAGE.CreateBuilder().SetSrcMonsterId(monsterId);
        // The server knows a stored monster by its key only. For an id without a key the field
        // stays unset.
        if (Runtime.monster.getStorageKey(storedId) is { } key) request.SetDestStorage(key);
        send(OPCODE.MONSTER_C_TRANSFER_STORAGE, request.Build());
    }

    public void physiqueReset(int monsterId) => send(OPCODE.MONSTER_C_RESET_PHYSIQUE, C_RESET_PHYSIQUE.CreateBuilder().SetMonsterId(monsterId).Build());
    public void physiqueConfirm(bool accept) => send(OPCODE.MONSTER_C_CONFIRM_PHYSIQUE, C_CONFIRM_PHYSIQUE.CreateBuilder().SetAccept(accept).Build());

    /// <summary>
    /// OfType drops the nulls that ids without a key give, so the result can be shorter than the
    /// input: 3 ids, one of them without a key, give 2 keys. An id named twice gives its key twice.
    /// </summary>
    static List<pb_common.StorageKey> getKeys(List<int> storedIds) => [.. storedIds.Select(Runtime.monster.getStorageKey).OfType<pb_common.StorageKey>()];

    /// <summary>
    /// Simple materials come first and plans after them, each in the order given. The sequence is
    /// lazy and runs when the builder adds it.
    /// </summary>
    static IEnumerable<pb_monster.EvolveMonster> makeProtoEvolves(int star, List<int> materialIds, List<runtime.monster.EvolveMonster> plans) =>
        materialIds.Select(id => makeProtoEvolveSimple(id, star)).Concat(plans.Select(makeProtoEvolve));

    /// <summary>
    /// A material that is used as it is: it is its own target, at the star passed in, and needs no
    /// food.
    /// </summary>
    static pb_monster.EvolveMonster makeProtoEvolveSimple(int monsterId, int star) =>
        pb_monster.EvolveMonster.CreateBuilder().SetTargetStar(star).SetTargetMonsterId(monsterId).Build();

    /// <summary>
    /// The star goes in twice, as the star to reach and as the card that stands for the monster.
    /// For evolve with star 4 and 2 cards, the same message with 4 and 4 is added twice.
    /// </summary>
    static pb_monster.EvolveMonster makeProtoEvolvemon(int star) =>
        pb_monster.EvolveMonster.CreateBuilder().SetTargetStar(star).SetTargetEvolvemon(star).Build();

    /// <summary>
    /// Calls itself for each food and for the fake target, so the message is nested as deep as the
    /// plan. A plan of star 4 with three foods of star 3 gives one message with three others inside
    /// it. The plan must not contain itself, or this would not end.
    /// </summary>
    static pb_monster.EvolveMonster makeProtoEvolve(runtime.monster.EvolveMonster plan)
    {
        var message = pb_monster.EvolveMonster.CreateBuilder().SetTargetStar(plan.star).SetExpbottle(plan.needBottleCur())
            .AddRangeFood(plan.foods.Select(makeProtoEvolve));
        // The target is a monster or a card, and a monster takes precedence. A plan without a
        // target sets neither field.
        if (plan.target?.monster is { } monster) message.SetTargetMonsterId(monster.id);
        else if (plan.target != null) message.SetTargetEvolvemon(plan.target.card);
        // Independent of the target above: a plan that is itself still to be made goes in as a
        // whole nested plan.
        if (plan.fakeTarget != null) message.SetVirtualTarget(makeProtoEvolve(plan.fakeTarget));
        return message.Build();
    }

    void powerupHandler(S_POWERUP message)
    {
        if (modified(message, message.Result, message.MaterialError)) sys.dispatch(MonsterNotification.POWERUP_COMPLETE, message);
    }

    void powerupBottleHandler(S_POWERUP_BOTTLE message)
    {
        if (modified(message, message.Result, message.MaterialError)) sys.dispatch(MonsterNotification.POWERUP_BOTTLE_COMPLETE, message);
    }

    void evolveHandler(S_EVOLVE message)
    {
        if (modified(message, message.Result, message.MaterialError)) sys.dispatch(MonsterNotification.EVOLVE_COMPLETE, message);
    }

    void unitizeHandler(S_MAKE_EVOLVEMON message)
    {
        if (!modified(message, message.Result)) return;
        // Carries no data, unlike the other completions; the count and star of the cards go to the
        // pop-up instead.
        sys.dispatch(MonsterNotification.UNITIZE_COMPLETE);
        View.currencyPop(POPITEM_TYPE.EVOLVEMON, message.Count, message.Star);
    }

    void transferHandler(S_TRANSFER message)
    {
        if (modified(message, message.Result)) sys.dispatch(MonsterNotification.TRANSFER_COMPLETE, message);
    }

    /// <summary>Windows show it as they show any transfer.</summary>
    void transferStorageHandler(S_TRANSFER_STORAGE message)
    {
        // Rebuilds the answer as an S_TRANSFER, because listeners to TRANSFER_COMPLETE get that
        // type from transferHandler.
        if (modified(message, message.Result))
            sys.dispatch(MonsterNotification.TRANSFER_COMPLETE,
                S_TRANSFER.CreateBuilder().SetMonsterId(message.MonsterId).SetOldPhysique(message.OldPhysique).SetNewPhysique(message.NewPhysique).Build());
    }

    void physiqueResetHandler(S_RESET_PHYSIQUE message)
    {
        if (!modified(message, message.Result)) return;
        // Kept until the player accepts or declines, and set before PHYSIQUE_COMPLETE, which hands
        // out the same object. MODIFY_COMPLETE has already gone out from modified by then.
        Runtime.monster.pendingPhysique = new(message);
        sys.dispatch(MonsterNotification.PHYSIQUE_COMPLETE, Runtime.monster.pendingPhysique);
    }

    void physiqueConfirmHandler(S_CONFIRM_PHYSIQUE message)
    {
        // Cleared whatever the result is, so a refused confirmation also ends the pending choice.
        // The handler itself notifies on failure only.
        Runtime.monster.pendingPhysique = null;
        if (!succeeded(message, message.Result)) sys.dispatch(MonsterNotification.MODIFY_FAILED);
    }

    /// <summary>
    /// The window with the result is open since the request, and every failure must close it. Where a material is the reason,
    /// it tells more than the result.
    /// </summary>
    static bool modified<T>(protocol.Message answer, T result, commdef.MATERIAL_ERROR material = 0) where T : struct, Enum
    {
        // A material error of 0 means that there is none, and the result decides. With any other
        // value the result is not looked at and succeeded gets the material error. Callers whose
        // answers have no such field leave the default 0.
        bool done = material == 0 ? succeeded(answer, result) : succeeded(answer, material);
        sys.dispatch(done ? MonsterNotification.MODIFY_COMPLETE : MonsterNotification.MODIFY_FAILED);
        return done;
    }
}
