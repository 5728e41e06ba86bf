/*
 * Turns monsters into essences, and essences into better essences, runes or stones, for gold. Each
 * handler looks up its recipe, checks the count, takes the payment and then gives the result.
 * Decomposing gathers its monsters in a Food, which also supplies the number that price and yield
 * are multiplied by. Any change to an essence is reported through the tell rule in register, so
 * the handlers send no essence updates themselves.
 */
using commdef;
using dbc;
using pb_craft;
using protocol;
using server.game;
using server.modules.gear;
using server.modules.monsters;
using Essence = pb_common.Essence;
using Loot = pb_common.Loot;

namespace server.modules;

/// <summary>Essences come from monsters that are let go, and become better ones, or runes.</summary>
sealed class CraftModule(Random random) : IServerModule
{
    /// <summary>
    /// Both ends can be drawn: Random.Next leaves out its upper bound, hence the + 1 where these
    /// are used.
    /// </summary>
    const int leastStar = 3, mostStar = 6;
    const int firstEssences = 10;
    /// <summary>The recipes that make them belong to this group.</summary>
    const int stones = 1;

    public void register(Router router)
    {
        router.tell<Essence>(static (_, _, after) => S_UPDATE.CreateBuilder().AddEssence(after!).Build());
        router.on<C_MAKE>(make);
        router.on<C_FUSE_ESSENCE>(fuse);
        router.on<C_DECOMPOSE_MONSTER>(decompose);
    }

    public void welcome(Player player)
    {
        // What monsters leave behind belongs to no school, and has to be won.
        foreach (var essence in DBC.essences.Values.Where(static essence => essence.school != SCHOOL.SCH_ALONE)) player.gainEssence(essence.id, firstEssences);
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return S_INIT.CreateBuilder().AddRangeEssence(player.all<Essence>().Select(static e => e.Value)).Build();
    }

    /// <summary>The new runes or stones are shown together when they have come.</summary>
    S_MAKE make(Player player, C_MAKE request)
    {
        // A recipe without a rune template is refused like an unknown one, since its type is
        // needed below.
        if (!DBC.craftRecipes.TryGetValue(request.RecipeId, out var recipe) || recipe.getRuneTemplate() is not { } kind)
            throw new Refused(S_MAKE.Types.ErrorCode.INVALID_RECIPE_ID);
        if (request.Count is < 1 or > EssenceFuse.mostAtOnce) throw new Refused(S_MAKE.Types.ErrorCode.INVALID_COUNT);
        if (!player.pay(gold: recipe.costGold * request.Count)) throw new Refused(S_MAKE.Types.ErrorCode.NOT_ENOUGH_GOLD);
        if (!player.payEssences(recipe.essences, request.Count)) throw new Refused(S_MAKE.Types.ErrorCode.NOT_ENOUGH_ESSENCE);
        var group = DBC.craftRecipeGroups[recipe.group];
        // A recipe of SCH_ALONE makes just the type of its own template. Any other draws from the
        // types of its school, where entries of 0 are left out.
        int[] kinds = recipe.displaySchool == SCHOOL.SCH_ALONE ? [kind.type] : [.. DBC.runeSchools[recipe.displaySchool].types.Where(static type => type != 0)];
        var made = Loot.CreateBuilder();
        for (int i = 0; i < request.Count; i++)
        {
            // Drawn anew for each piece, so one order can bring mixed types and qualities. With
            // qualities from 2 to 4 in the group, 2, 3 and 4 are equally likely.
            var (type, quality) = (kinds[random.Next(kinds.Length)], (RUNE_QUALITY)random.Next((int)group.minQuality, (int)group.maxQuality + 1));
            if (group.group == stones)
            {
                var stone = StoneRules.create(random, (STONE_TYPE)random.Next((int)STONE_TYPE.STONE_AMPLIFIER, (int)STONE_TYPE.STONE_RESETER + 1), type, quality);
                player.obtain(stone);
                made.AddStone(stone);
            }
            else
            {
                made.AddRuneId(player.obtain(RuneRules.create(random, type, random.Next(leastStar, mostStar + 1), quality)).Id);
            }
        }
        // Sent after the loop, when the pieces are in the bag and their ids are known.
        player.tell(LootModule.pack(player, made.Build()));
        return S_MAKE.DefaultInstance;
    }

    static S_FUSE_ESSENCE fuse(Player player, C_FUSE_ESSENCE request)
    {
        if (!DBC.essenceFuses.TryGetValue(request.RecipeId, out var recipe)) throw new Refused(S_FUSE_ESSENCE.Types.ErrorCode.INVALID_RECIPE_ID);
        // The bounds keep zero and negative counts from reaching the price, where they would make
        // it nothing or less.
        if (request.Count is < 1 or > 9999) throw new Refused(S_FUSE_ESSENCE.Types.ErrorCode.INVALID_COUNT);
        if (!player.pay(gold: recipe.costGold * request.Count)) throw new Refused(S_FUSE_ESSENCE.Types.ErrorCode.NOT_ENOUGH_GOLD);
        if (!player.payEssences([recipe.material], request.Count)) throw new Refused(S_FUSE_ESSENCE.Types.ErrorCode.NOT_ENOUGH_ESSENCE);
        player.gainEssence(recipe.reward.id, recipe.reward.count * request.Count);
        return S_FUSE_ESSENCE.CreateBuilder().SetRecipeId(request.RecipeId).SetCount(request.Count).Build();
    }

    static S_DECOMPOSE_MONSTER decompose(Player player, C_DECOMPOSE_MONSTER request)
    {
        if (!DBC.monsterDecomposes.TryGetValue(request.DecomposeId, out var recipe)) throw new Refused(S_DECOMPOSE_MONSTER.Types.ErrorCode.INVALID_DECOMPOSE_ID);
        // Collects what is to be given up. Monsters of the bag stay there until eat is called,
        // whereas add takes those of the bank away at once.
        var food = new Food(player, eater: 0);
        foreach (int id in request.MonsterIdList)
        {
            var monster = food.add(id, S_DECOMPOSE_MONSTER.Types.ErrorCode.MONSTER_NOT_EXISTS, S_DECOMPOSE_MONSTER.Types.ErrorCode.WRONG_MATERIAL);
            check(recipe, monster.Base.Template, monster.Star);
        }
        foreach (var key in request.StorageIdList)
        {
            // A stack in the bank carries no star, so the default one of its template stands in.
            // An unknown template gives 0 here, but check refuses it before looking at stars. The
            // check comes before add, so an unfit kind is not taken from the bank.
            check(recipe, key.TemplateId, DBC.monsters.GetValueOrDefault(key.TemplateId)?.defaultStar ?? 0);
            food.add(key, S_DECOMPOSE_MONSTER.Types.ErrorCode.NOT_ENOUTH_MONSTER_IN_STORAGE);
        }
        // Has to run before eat, because isLastGone compares the bag as it still is with the
        // monsters chosen from it. If the bag has two of a template, both are chosen and the bank
        // has none left, the request is refused; with one of them kept, it passes.
        if (recipe.onlyDuplicate && food.monsters.Select(static monster => monster.Base.Template).Concat(request.StorageIdList.Select(static key => key.TemplateId))
            .Any(template => isLastGone(player, food, template))) throw new Refused(S_DECOMPOSE_MONSTER.Types.ErrorCode.NOT_DUPLICATE_MONSTER);
        // An empty request is refused as well, so count is at least 1 when gold and essences are
        // worked out.
        if (food.count == 0 || food.count > recipe.batchMax) throw new Refused(S_DECOMPOSE_MONSTER.Types.ErrorCode.WRONG_MATERIAL);
        if (!player.pay(gold: recipe.costGold * food.count)) throw new Refused(S_DECOMPOSE_MONSTER.Types.ErrorCode.NOT_ENOUGH_GOLD);
        food.eat();
        // Each essence is given per monster: 3 monsters at 2 apiece bring 6.
        foreach (var essence in recipe.essences) player.gainEssence(essence.id, essence.count * food.count);
        return S_DECOMPOSE_MONSTER.CreateBuilder().SetDecomposeId(recipe.id).SetMonsterCount(food.count).Build();
    }

    /// <summary>The bank has given away its own by then, the bag has not.</summary>
    static bool isLastGone(Player player, Food food, int template) =>
        player.all<pb_monster.RawMonster>().Count(monster => monster.Value.Base.Template == template) == food.monsters.Count(monster => monster.Base.Template == template)
        && player.all<pb_monster.StorageMonster>().All(stored => stored.Value.Key.TemplateId != template);

    /// <summary>
    /// Refuses a monster that does not fit the recipe, by its template, school and star in that
    /// order. The star in the table must equal the recipe's in any case; the monster's present star
    /// matters only with onlyOriginStar. For a recipe of star 3, a monster born with 3 and raised
    /// to 4 passes unless that flag is set.
    /// </summary>
    static void check(dbc.MonsterDecompose recipe, int template, int star)
    {
        if (!DBC.monsters.TryGetValue(template, out var row)) throw new Refused(S_DECOMPOSE_MONSTER.Types.ErrorCode.INVALID_MONSTER_TEMPLATE);
        if (!recipe.schools.Contains(row.school)) throw new Refused(S_DECOMPOSE_MONSTER.Types.ErrorCode.SCHOOL_NOT_MATCH);
        if (row.defaultStar != recipe.star || recipe.onlyOriginStar && star != recipe.star) throw new Refused(S_DECOMPOSE_MONSTER.Types.ErrorCode.STAR_NOT_MATCH);
    }
}
