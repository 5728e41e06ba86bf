/*
 * Manages the places that hold materials. Everything put in goes through place, which takes the
 * first free active place and refreshes counts and preview; the listeners undo it place by place.
 * Nothing is taken from the player here: the buttons show what is owned less what lies in the
 * places. A mushroom excludes all other materials, and bottles gather in one place.
 * getPowerupMaterials turns the places into the request, leaving out those that match none of its
 * cases, such as empty ones.
 */
using System.Globalization;
using runtime.monster;
using runtime.user;

/// <summary>The five places for materials, and the special ones beside them. What lies in a place counts as gone until it is taken back.</summary>
public sealed partial class WindowModify
{
    const int bestBorn = 5;

    [Part] Node materialGroup;
    [Part] MonslotMaterial[] materialSlots;
    [Part] Button skillmonBtn, skillmon4Btn, angelmonBtn, soulmonBtn, mushroomBtn;

    int addedSkillmonCount => materialSlots.Count(static slot => slot.isSkillmon);
    int addedSkillmon4Count => materialSlots.Count(static slot => slot.isSkillmon4);
    int addedSoulmonCount => materialSlots.Count(static slot => slot.isSoulmon);
    /// <summary>
    /// A sum and not a count of places, because one place can hold many bottles.
    /// </summary>
    int addedAngelmonCount => materialSlots.Sum(static slot => slot.expbottleCount);
    bool addedMushroom => materialSlots.Any(static slot => slot.isMushroom);

    static User user => Runtime.user;

    void bindMaterials()
    {
        // cancelSpecial finds its place by this index, and showGroups compares it with the star to
        // decide how many places are open.
        for (int i = 0; i < materialSlots.Length; i++) materialSlots[i].index = i;
        (skillmonBtn.onClick, skillmon4Btn.onClick, angelmonBtn.onClick, soulmonBtn.onClick, mushroomBtn.onClick) = (onAddSkillmon, onAddSkillmon4, onClickAngelmon, onAddSoulmon, onClickMushroom);
        (skillmonBtn.onKeep, skillmon4Btn.onKeep, angelmonBtn.onKeep, soulmonBtn.onKeep, mushroomBtn.onKeep) = (onShowSkillmon, onShowSkillmon4, onShowAngelmon, onShowSoulmon, onShowMushroom);
    }

    void listenToMaterials()
    {
        sys.listen(MonsterEvent.REMOVE_MATERIAL, cancelMaterial);
        sys.listen(MonsterEvent.REMOVE_STORED_MONSTER, cancelStoredMonster);
        // The special materials have no object of their own to look for, so these events carry the
        // index of the place.
        sys.listen(MonsterEvent.REMOVE_SKILLMON, cancelSpecial);
        sys.listen(MonsterEvent.REMOVE_SKILLMON4, cancelSpecial);
        sys.listen(MonsterEvent.REMOVE_ANGELMON, cancelSpecial);
        sys.listen(MonsterEvent.REMOVE_SOULMON, cancelSpecial);
        sys.listen(MonsterEvent.REMOVE_MUSHROOM, cancelSpecial);
        sys.listen(MonsterEvent.REMOVE_EVOLVEMON, cancelSpecial);
        sys.listen(MonsterEvent.REMOVE_EVOLVEGROUP, cancelEvolveGroup);
    }

    /// <summary>Things that the player has never had do not bother him.</summary>
    void checkMaterials()
    {
        // Depends on the bottle itself and not on the number of full ones, so it can be chosen as
        // a target before the first one is full.
        angelmonBtn.node.active = user.expBottle != null;
        (mushroomBtn.node.active, skillmon4Btn.node.active, soulmonBtn.node.active) = (user.mushroomCount > 0, user.devilmonLesser > 0, user.soulmon > 0);
    }

    public void refreshCurrency()
    {
        currency.update();
        skillmonBtn.label = write(user.devilmon - addedSkillmonCount);
        skillmon4Btn.label = write(user.devilmonLesser - addedSkillmon4Count);
        angelmonBtn.label = write(user.expBottleCount - addedAngelmonCount);
        soulmonBtn.label = write(user.soulmon - addedSoulmonCount);
        mushroomBtn.label = write(user.mushroomCount - (addedMushroom ? 1 : 0));
    }

    static string write(int count) => count.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Places that are switched off do not count as free. While evolving, a monster with 3 stars
    /// therefore has room for 3.
    /// </summary>
    MonslotMaterial? emptySlot => Array.Find(materialSlots, static slot => slot.node.active && slot.isEmpty());

    /// <summary>Says so if there is no room.</summary>
    bool place(Action<MonslotMaterial> put)
    {
        // The place is looked up once and handed to put, as emptySlot would give another one after
        // it is filled.
        if (emptySlot is not { } slot)
        {
            View.prompt(texts.strengthen_material_max);
            return false;
        }
        put(slot);
        refreshMaterials();
        return true;
    }

    void refreshMaterials()
    {
        refreshCurrency();
        refreshInfo();
    }

    void addMaterial(Monster monster)
    {
        // While the guide forbids it, only motes may go in; others are refused before anything is
        // changed.
        if (monster.template.familyId != DBC.monsterConstants.rainbowmonFamily && Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_NONSPIRIT_BE_MATERIAL))
        {
            GuideManager.guideBoard?.shake();
            return;
        }
        // Set before place, which refreshes the window while it runs, and taken back if there was
        // no room.
        monster.getPowerupData().isMaterial = true;
        if (place(slot => slot.setMonster(monster))) sys.dispatch(PrepareEvent.REFRESH_LIST);
        else monster.getPowerupData().isMaterial = false;
    }

    void cancelMaterial(Monster monster)
    {
        Array.Find(materialSlots, slot => slot.monster == monster)?.clear();
        monster.getPowerupData().isMaterial = false;
        refreshMaterials();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    void cancelStoredMonster(StoredMonster stored)
    {
        // Unlike cancelMaterial this sends no REFRESH_LIST, as the list shows the bag and not the
        // stored monsters.
        Array.Find(materialSlots, slot => slot.storedMonster == stored)?.clear();
        refreshMaterials();
    }

    void cancelSpecial(int index)
    {
        materialSlots[index].clear();
        refreshMaterials();
    }

    void clearMaterials()
    {
        // Goes over all places, including those switched off at the moment.
        foreach (var slot in materialSlots) slot.clear();
        refreshCurrency();
        refreshAll();
    }

    /// <summary>Something special for the monster, if there is one and the player has some left.</summary>
    bool canAdd(int used, int owned, string name)
    {
        if (curMonster == null) View.prompt(texts.strengthen_no_target);
        else if (used >= owned) View.prompt(strutil.param(texts.not_enough_currency, name));
        else return true;
        return false;
    }

    void onAddSkillmon()
    {
        if (canAdd(addedSkillmonCount, user.devilmon, texts.devilmon)) place(static slot => slot.setSkillmon(true));
    }

    void onAddSkillmon4()
    {
        // Without a monster the comparison with null is false, so canAdd gets to ask for a target.
        if (curMonster?.template.defaultStar >= bestBorn) View.prompt(texts.nat5_monster_not_fit);
        else if (canAdd(addedSkillmon4Count, user.devilmonLesser, texts.devilmon_lesser)) place(static slot => slot.setSkillmon4(true));
    }

    void onAddSoulmon()
    {
        if (canAdd(addedSoulmonCount, user.soulmon, texts.soulmon)) place(static slot => slot.setSoulmon(true));
    }

    void onClickAngelmon()
    {
        // One button with three meanings: it drops the bottle as target, makes it the target if
        // there is none, or adds a bottle to the chosen monster.
        if (curBottle) cancelTarget();
        else if (curMonster == null) setBottleTarget();
        else if (canAdd(addedAngelmonCount, user.expBottleCount, texts.expbottle)) addAngelmon();
    }

    /// <summary>All bottles share one place.</summary>
    void addAngelmon()
    {
        // Adding to bottles that already lie there needs no free place, so it works even when all
        // are taken. It does not go through place and has to refresh by itself.
        if (Array.Find(materialSlots, static slot => slot.expbottleCount > 0) is { } bottles)
        {
            bottles.setExpbottle(bottles.expbottleCount + 1);
            refreshMaterials();
        }
        else place(static slot => slot.setExpbottle(1));
    }

    void onClickMushroom()
    {
        // Taking the mushroom out can clear everything, since nothing else lies beside it.
        if (addedMushroom) clearMaterials();
        else if (canAdd(0, user.mushroomCount, texts.mushroom))
        {
            // The order matters: with the other materials gone, the first place is free for the
            // mushroom, and showGroups then hides the rest.
            clearMaterials();
            place(static slot => slot.setMushroom(true));
        }
    }

    void onShowSkillmon() => explain(USER_ITEM_TYPE.DEVILMON, user.devilmon);
    void onShowSkillmon4() => explain(USER_ITEM_TYPE.DEVILMON_4, user.devilmonLesser);
    void onShowAngelmon() => explain(USER_ITEM_TYPE.EXP_BOTTLE, user.expBottleCount);
    void onShowSoulmon() => explain(USER_ITEM_TYPE.SOULMON, user.soulmon);
    void onShowMushroom() => explain(USER_ITEM_TYPE.MUSHROOM, user.mushroomCount);

    void explain(USER_ITEM_TYPE type, int count)
    {
        itemPanel.popup();
        itemPanel.setItem(new UserItem { type = type, count = count });
    }

    /// <summary>As the request names them.</summary>
    PowerupMaterial[] getPowerupMaterials() => [.. materialSlots.Select(static slot => slot switch
    {
        { monster: { } monster } => new PowerupMaterial(POWERUP_MATERIAL.MONSTER, monster.id),
        { storedMonster: { } stored } => new(POWERUP_MATERIAL.STORED_MONSTER, stored.storedId),
        { isSkillmon: true } => new(POWERUP_MATERIAL.DEVILMON, 0),
        { isSkillmon4: true } => new(POWERUP_MATERIAL.DEVILMON_LESSER, 0),
        { expbottleCount: > 0 and var count } => new(POWERUP_MATERIAL.EXPBOTTLE, count),
        { isSoulmon: true } => new(POWERUP_MATERIAL.SOULMON, 0),
        { evolvemonStar: > 0 and var star } => new(POWERUP_MATERIAL.EVOLVE_CARD, star),
        { evolveGroup: { } plan } => new(POWERUP_MATERIAL.EVOLVE_MONSTER, 0) { evolveMonster = plan },
        _ => null,
    }).OfType<PowerupMaterial>()];
}
