/*
 * Holds the materials chosen for the target and turns them into the request. Something added goes
 * through place, which finds a free slot, lets the caller fill it and has the window recount;
 * something taken back goes through giveBack. Monsters from the bag also carry an isMaterial mark,
 * so those paths refresh the list as well. The counts and in-use lists are worked out from the
 * slots at each call, so there are no totals to keep in step. join must run first.
 */
using runtime.monster;

/// <summary>The five places for what is used up. What lies in a place counts as gone until it is taken back.</summary>
[Templated]
public sealed class WorkshopMaterials : Component
{
    [Part] MonslotMaterial[] materialSlots;

    WindowModify workshop = null!;

    public void join(WindowModify workshop)
    {
        this.workshop = workshop;
        // show compares these numbers with its count, and cancelSpecial finds a slot by them.
        for (int i = 0; i < materialSlots.Length; i++) materialSlots[i].index = i;
    }

    /// <summary>
    /// Evaluated anew at each enumeration, so it follows the slots as they change.
    /// </summary>
    public IEnumerable<MonslotMaterial> used => materialSlots.Where(static slot => !slot.isEmpty());
    public bool any => used.Any();

    public int addedSkillmonCount => materialSlots.Count(static slot => slot.isSkillmon);
    public int addedSkillmon4Count => materialSlots.Count(static slot => slot.isSkillmon4);
    public int addedSoulmonCount => materialSlots.Count(static slot => slot.isSoulmon);
    /// <summary>
    /// Counts bottles, not places: one slot with 7 bottles gives 7.
    /// </summary>
    public int addedAngelmonCount => materialSlots.Sum(static slot => slot.expbottleCount);
    public int addedEvolvemonCount => materialSlots.Count(static slot => slot.evolvemonStar > 0);
    public bool addedMushroom => materialSlots.Any(static slot => slot.isMushroom);

    /// <param name="star">What is asked for; 0 for anything.</param>
    public void show(int count, int star)
    {
        node.active = count > 0;
        foreach (var slot in materialSlots)
        {
            // A count of 3 shows the slots 0, 1 and 2.
            slot.node.active = slot.index < count;
            slot.setStar(star);
        }
    }

    /// <summary>
    /// With true, the place that holds the bottles counts as free, since more can join it. Five
    /// places shown with two monsters and one stack of bottles give 2 for false and 3 for true.
    /// </summary>
    public int getEmptyMaterialCount(bool usedByExpbottle) =>
        materialSlots.Count(slot => slot.node.active && (slot.isEmpty() || usedByExpbottle && slot.expbottleCount > 0));
    public int calcUnitizeCount() => used.Count();
    public bool hasRoom => getEmptyMaterialCount(false) > 0;

    /// <summary>Says so if there is no room.</summary>
    public bool place(Action<MonslotMaterial> put)
    {
        // Takes the first slot that is both shown and empty; the current page words the refusal.
        if (Array.Find(materialSlots, static slot => slot.node.active && slot.isEmpty()) is not { } slot)
        {
            View.prompt(workshop.page.noRoom);
            return false;
        }
        // Filled before the refresh, so that the page counts the new material.
        put(slot);
        workshop.refreshMaterials();
        return true;
    }

    static bool isForbidden(dbc.MonsterTemplate template)
    {
        // The rainbowmon family passes without asking the tutorial; for others a refusal also
        // shakes the guide board.
        if (template.familyId == DBC.monsterConstants.rainbowmonFamily || !Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_NONSPIRIT_BE_MATERIAL)) return false;
        GuideManager.guideBoard?.shake();
        return true;
    }

    public void addMaterial(Monster monster)
    {
        if (isForbidden(monster.template)) return;
        // Marked ahead of place, because place already refreshes the page; the mark is taken back
        // if there was no room.
        monster.getPowerupData().isMaterial = true;
        if (place(slot => slot.setMonster(monster))) sys.dispatch(PrepareEvent.REFRESH_LIST);
        else monster.getPowerupData().isMaterial = false;
    }

    public void addStoredMaterial(StoredMonster stored)
    {
        // A stored monster gets no isMaterial mark, so the list is not refreshed here.
        if (!isForbidden(stored.template)) place(slot => slot.setStoredMonster(stored));
    }

    public void addMaterialGroup(EvolveMonster plan)
    {
        // The plan fills a single slot, but each monster in it is marked; parts without a monster
        // are passed over.
        foreach (var part in plan.getRealFoods()) part.monster?.getPowerupData().isMaterial = true;
        place(slot => slot.setEvolveGroup(plan));
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    /// <summary>All bottles share one place.</summary>
    public void addAngelmon()
    {
        // With 3 bottles placed, another makes the stack 4 and needs no empty slot. Only the first
        // bottle can fail for want of room.
        if (Array.Find(materialSlots, static slot => slot.expbottleCount > 0) is { } bottles)
        {
            bottles.setExpbottle(bottles.expbottleCount + 1);
            workshop.refreshMaterials();
        }
        else place(static slot => slot.setExpbottle(1));
    }

    /// <summary>Who belongs to a plan leaves with the whole of it.</summary>
    public void cancelMonster(Monster monster)
    {
        // The comparison with true makes slots without a plan count as no match.
        if (used.Any(slot => slot.evolveGroup?.getRealFoods().Exists(part => part.monster == monster) == true))
            View.prompt(DBC.text.cannot_remove_quick_evolve_materials);
        else giveBack(slot => slot.monster == monster);
    }

    public void cancelEvolveGroup(EvolveMonster plan) => giveBack(slot => slot.evolveGroup == plan);
    public void cancelStoredMonster(StoredMonster stored) => giveBack(slot => slot.storedMonster == stored);
    /// <summary>
    /// Special materials have no object to compare, so the number of the slot identifies them.
    /// </summary>
    public void cancelSpecial(int index) => giveBack(slot => slot.index == index);

    void giveBack(Predicate<MonslotMaterial> wanted)
    {
        // Clears the first match only; without one nothing is cleared, but the display is still
        // refreshed.
        Array.Find(materialSlots, wanted)?.clear();
        workshop.refreshMaterials();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    public void clear(Predicate<MonslotMaterial>? which = null)
    {
        // Without a predicate the comparison yields null, which is not false, so each slot is
        // cleared. The caller has to refresh afterwards.
        foreach (var slot in materialSlots)
            if (which?.Invoke(slot) != false) slot.clear();
    }

    /// <summary>The smallest first.</summary>
    /// <param name="star">0 for any.</param>
    public List<Monster> getMotes(int star = 0)
    {
        // Covers the target as well as the monsters in slots, so neither is offered again. Equal
        // worth is settled by id, which keeps the order steady.
        var inUse = getInuseMonsters();
        return [.. Runtime.monster.bag.Where(monster => (star == 0 || monster.star == star) && !inUse.Contains(monster.id) && Feeding.isSpareMote(monster))
            .OrderBy(Feeding.worth).ThenBy(static monster => monster.id)];
    }

    /// <summary>
    /// Begins with 0 when no monster is the target.
    /// </summary>
    public List<int> getInuseMonsters() => [workshop.curMonster?.id ?? 0, .. materialSlots.SelectMany(static slot => slot.getUsingList())];
    public int getInuseExpbottle() => materialSlots.Sum(static slot => slot.getUsingExpbottle());

    /// <summary>Cards of lower stars that no plan has taken yet.</summary>
    public Dictionary<int, int> getRemainCards(int exceptStar) =>
        Enumerable.Range(0, MonsterHelper.topStar + 1).ToDictionary(static star => star,
            star => star < exceptStar ? Runtime.user.getEvolvemon(star) - materialSlots.Sum(slot => slot.getUsingCards(star)) : 0);

    /// <summary>As the request names them.</summary>
    public PowerupMaterial[] getPowerupMaterials() => [.. materialSlots.Select(static slot => slot switch
    {
        { monster: { } monster } => new PowerupMaterial(POWERUP_MATERIAL.MONSTER, monster.id),
        { storedMonster: { } stored } => new(POWERUP_MATERIAL.STORED_MONSTER, stored.storedId),
        { isSkillmon: true } => new(POWERUP_MATERIAL.DEVILMON, 0),
        { isSkillmon4: true } => new(POWERUP_MATERIAL.DEVILMON_LESSER, 0),
        { expbottleCount: > 0 and var count } => new(POWERUP_MATERIAL.EXPBOTTLE, count),
        { evolveGroup: { } plan } => new(POWERUP_MATERIAL.EVOLVE_MONSTER, 0) { evolveMonster = plan },
        { evolvemonStar: > 0 and var star } => new(POWERUP_MATERIAL.EVOLVE_CARD, star),
        { isSoulmon: true } => new(POWERUP_MATERIAL.SOULMON, 0),
        _ => null,
    }).OfType<PowerupMaterial>()];

    /// <summary>
    /// Only copies of the target's own template count. A copy with soul level 2 gives 3, itself
    /// included; a stored copy and a soulmon give 1 each, so together they add 5. Without a target
    /// monster it is 0.
    /// </summary>
    public int getAddedSoulLevel() => workshop.curMonster is not { } target ? 0 : used.Sum(slot =>
        slot.monster?.templateId == target.templateId ? slot.monster.soulLevel + 1 : slot.storedMonster?.templateId == target.templateId || slot.isSoulmon ? 1 : 0);
}
