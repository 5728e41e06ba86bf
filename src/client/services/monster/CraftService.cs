/*
 * Sends the player's crafting requests and keeps the essence counts in Runtime.craft. The counts
 * change only through S_INIT and S_UPDATE; the answers to crafting merely tell the player what was
 * gained and raise a result event. Gains are told in two ways: from the difference in counts for
 * essences marked autoPrompt, and from the recipe after decomposing or fusing.
 */
using dbc;
using op;
using pb_craft;
using runtime.common;

namespace module.service;

/// <summary>Essences: won from monsters, fused into others, and made into runes.</summary>
public sealed class CraftService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_MAKE>(makeHandler);
        recv<S_DECOMPOSE_MONSTER>(decomposeHandler);
        recv<S_FUSE_ESSENCE>(fuseHandler);
    }

    public void makeRune(int recipeId, int count) => send(OPCODE.CRAFT_C_MAKE, C_MAKE.CreateBuilder().SetRecipeId(recipeId).SetCount(count).Build());
    public void fuseEssence(int recipeId, int count) => send(OPCODE.CRAFT_C_FUSE_ESSENCE, C_FUSE_ESSENCE.CreateBuilder().SetRecipeId(recipeId).SetCount(count).Build());

    /// <summary>
    /// Splits the selection in two: an entry with a monsterId goes by that id, one with monsterId 0
    /// by its storage key. With monsterIds 7 and 0, the first list gets 7 and the second gets the
    /// key for the other's storedId. OfType drops entries for which no key is found.
    /// </summary>
    public void decomposeMonster(int decomposeId, List<SelectedMonster> monsters) =>
        send(OPCODE.CRAFT_C_DECOMPOSE_MONSTER, C_DECOMPOSE_MONSTER.CreateBuilder().SetDecomposeId(decomposeId)
            .AddRangeMonsterId(monsters.Where(static monster => monster.monsterId != 0).Select(static monster => monster.monsterId))
            .AddRangeStorageId(monsters.Where(static monster => monster.monsterId == 0)
                .Select(static monster => Runtime.monster.getStorageKey(monster.storedId)).OfType<pb_common.StorageKey>())
            .Build());

    void initHandler(S_INIT message)
    {
        Runtime.craft = new();
        Runtime.craft.update(message.EssenceList);
    }

    /// <summary>Some essences come without a window that would tell of them.</summary>
    void updateHandler(S_UPDATE message)
    {
        if (Runtime.craft == null) return;
        // ToList takes the old counts now. Left lazy, the query would run after the update and
        // every gain would be 0. An essence listed twice is kept once, so its gain is told once.
        var before = message.EssenceList.Select(static essence => (essence.Id, count: Runtime.craft.getEssenceCount(essence.Id)))
            .DistinctBy(static essence => essence.Id).ToList();
        Runtime.craft.update(message.EssenceList);
        // From 5 to 8 tells a gain of 3; an unchanged or smaller count tells nothing.
        foreach (var (id, count) in before)
            if (DBC.essences.GetValueOrDefault(id)?.autoPrompt == true && Runtime.craft.getEssenceCount(id) - count is > 0 and var gain) tellGain(id, gain);
        sys.dispatch(UserNotification.UPDATE);
    }

    static void tellGain(int id, int count) => sys.dispatch(GetItemNotification.ESSENCE, new EssenceEntity { id = id, count = count });

    void makeHandler(S_MAKE message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(CraftNotification.MAKE_RUNE_RESULT);
    }

    void decomposeHandler(S_DECOMPOSE_MONSTER message)
    {
        // MaterialError says more than Result, so if it is not 0 it is the one that gets judged
        // and reported.
        if (!(message.MaterialError == 0 ? succeeded(message, message.Result) : succeeded(message, message.MaterialError))) return;
        if (!DBC.monsterDecomposes.TryGetValue(message.DecomposeId, out var recipe)) return;
        // The recipe's amounts hold for one monster: 3 monsters at 2 essences each tell of 6.
        // Places with id 0 are empty.
        foreach (var essence in recipe.essences)
            if (essence.id != 0) tellGain(essence.id, message.MonsterCount * essence.count);
        sys.dispatch(CraftNotification.DECOMPOSE_MONSTER_RESULT);
    }

    void fuseHandler(S_FUSE_ESSENCE message)
    {
        if (!succeeded(message, message.Result) || !DBC.essenceFuses.TryGetValue(message.RecipeId, out var recipe)) return;
        // Count is the number of fusions, so 4 of them with a reward of 2 tell of 8.
        tellGain(recipe.reward.id, message.Count * recipe.reward.count);
        sys.dispatch(CraftNotification.FUSE_ESSENCE_RESULT);
    }
}
