/*
 * Holds one piece of feeding material, shows its face and badges, and reports taps as
 * MonsterEvents. The setters go through reset first, so filling the slot with one kind drops
 * whatever it held before. Badges are worked out while a monster is being set, from the static
 * target ids, so these must be right before the slots are filled. A tap only sends a request; the
 * slot itself changes when its owner calls a setter or clear.
 */
using runtime.monster;

/// <summary>
/// One thing that a monster is fed with in the workshop: another monster, a whole plan of them, or something special. It holds one kind at
/// a time; a tap gives it back.
/// </summary>
[Templated]
public sealed class MonslotMaterial : Component
{
    /// <summary>Of whoever is fed. Relatives teach it, equals lend their soul.</summary>
    public static int targetFamilyId, targetMonsterId;

    [Part] MonsterFace face;
    [Part] Button button, materialBtn;
    [Part] Text skillupLabel, soulupLabel;
    [Part] Node skillup, soulup;
    /// <summary>The stars that are asked for.</summary>
    [Part] Image sampleStars;

    /// <summary>
    /// Sent with the requests for special materials, which have no object of their own to tell the
    /// slots apart.
    /// </summary>
    public int index;
    public Monster? monster;
    public StoredMonster? storedMonster;
    public EvolveMonster? evolveGroup;
    public bool isSkillmon, isSkillmon4, isSoulmon, isMushroom;
    public int expbottleCount, evolvemonStar;

    protected override void onAwake()
    {
        button.onClick = giveBack;
        button.onKeep = explain;
        materialBtn.onClick = showGroup;
        reset();
        setStar(0);
    }

    /// <summary>
    /// Has to name every kind that reset clears; a kind left out here would make a filled slot look
    /// empty.
    /// </summary>
    public bool isEmpty() =>
        monster == null && evolveGroup == null && storedMonster == null && !isSkillmon && !isSkillmon4 && !isSoulmon && !isMushroom && expbottleCount == 0
            && evolvemonStar == 0;

    /// <summary>
    /// Forgets the content but leaves isMaterial set on the monsters, which is what clear is for.
    /// The sample stars and the index belong to the slot and stay.
    /// </summary>
    void reset()
    {
        monster = null;
        storedMonster = null;
        evolveGroup = null;
        isSkillmon = false;
        isSkillmon4 = false;
        isSoulmon = false;
        isMushroom = false;
        (expbottleCount, evolvemonStar) = (0, 0);
        skillup.active = soulup.active = materialBtn.node.active = face.shown = false;
        button.disabled = true;
    }

    public void setMonster(Monster? value)
    {
        reset();
        // Null is allowed and leaves the slot empty, with its button disabled by reset.
        if ((monster = value) != null) updateMonster(value!);
    }

    public void setStoredMonster(StoredMonster stored)
    {
        reset();
        storedMonster = stored;
        // The Monster made here is only for display. The monster field stays null, so that
        // giveBack and explain reach their branches for stored ones.
        updateMonster(new(stored));
    }

    public void setEvolveGroup(EvolveMonster group)
    {
        reset();
        evolveGroup = group;
        // A plan may have no monster for its target yet. Then no face is shown, but the button is
        // enabled below all the same, so the plan can still be given back.
        if (group.getRealTarget()?.monster is { } target) updateMonster(target);
        materialBtn.node.active = group.getRealFoods().Count > 0;
        button.disabled = false;
    }

    void updateMonster(Monster shown)
    {
        face.show(shown);
        button.disabled = false;
        // A relative counts as one skill-up plus those it has had itself: skills at levels 1, 3
        // and 2 make 1 + 0 + 2 + 1 = 4.
        if (shown.template.familyId == targetFamilyId) showBadge(skillup, skillupLabel, DBC.text.skillup_level_n, 1 + shown.skills.Sum(static skill => skill.level - 1));
        // An equal gives its own soul and those it has absorbed, so soulLevel 2 shows 3. The same
        // monster can carry both badges.
        if (shown.templateId == targetMonsterId) showBadge(soulup, soulupLabel, DBC.text.soulup_level_n, shown.soulLevel + 1);
    }

    static void showBadge(Node badge, Text label, string text, int count)
    {
        badge.active = true;
        label.text = strutil.param(text, count);
    }

    public void setSkillmon(bool value)
    {
        // The assignment in the condition is meant: setPicture resets all flags first, and only
        // then is this one stored. False empties the slot, whatever it held.
        if (isSkillmon = setPicture(value, Config.sprite.iconDevilmonItem)) showBadge(skillup, skillupLabel, DBC.text.skillup_level_n, 1);
    }

    public void setSkillmon4(bool value)
    {
        if (isSkillmon4 = setPicture(value, Config.sprite.iconDevilmonLesserItem)) showBadge(skillup, skillupLabel, DBC.text.skillup_level_n, 1);
    }

    public void setSoulmon(bool value)
    {
        if (isSoulmon = setPicture(value, Config.sprite.iconSoulmon)) showBadge(soulup, soulupLabel, DBC.text.soulup_level_n, 1);
    }

    public void setMushroom(bool value) => isMushroom = setPicture(value, Config.sprite.iconMushroom);

    public void setExpbottle(int count)
    {
        setPicture(count > 0, Config.sprite.iconExpBottle, count);
        // Must follow setPicture, whose reset puts the count back to 0. The same order holds for
        // evolvemonStar.
        expbottleCount = count;
    }

    public void setEvolvemon(int star)
    {
        setPicture(star > 0, Config.sprite.getEvolvemon(star));
        evolvemonStar = star;
    }

    bool setPicture(bool value, Sprite? picture, int count = 0)
    {
        reset();
        if (value) face.show(picture, count);
        button.disabled = !value;
        return value;
    }

    public void setStar(int count)
    {
        // 0 asks for no stars and hides the sample without reading the table.
        sampleStars.node.active = count > 0;
        if (count > 0) sampleStars.sprite = Config.sprite.stars[count];
    }

    /// <summary>Gives the monsters free as well.</summary>
    public void clear()
    {
        // The marks are taken off before reset, which drops the references needed to find these
        // monsters.
        monster?.getPowerupData().isMaterial = false;
        foreach (var part in partsOf(evolveGroup)) part.monster?.getPowerupData().isMaterial = false;
        reset();
    }

    /// <summary>
    /// No plan gives an empty list, so the callers can loop and count without a check.
    /// </summary>
    static List<RealMaterial> partsOf(EvolveMonster? group) => group?.getRealFoods() ?? [];

    /// <summary>
    /// Ids of the monsters in use, the single one or those in the plan. Parts without a monster are
    /// left out: parts with monster 12, a card and monster 15 give 12 and 15. A stored monster is
    /// not listed.
    /// </summary>
    public List<int> getUsingList() =>
        monster != null ? [monster.id] : [.. partsOf(evolveGroup).Where(static part => part.monster != null).Select(static part => part.monster!.id)];
    /// <summary>
    /// Counts what the plan needs; bottles laid directly into the slot are in expbottleCount.
    /// </summary>
    public int getUsingExpbottle() => evolveGroup?.needBottleTotal() ?? 0;
    public int getUsingCards(int star) => partsOf(evolveGroup).Count(part => part.card == star);

    void giveBack()
    {
        // Monsters and plans are sent as themselves, special materials by the index of the slot.
        // An empty slot sends nothing.
        if (monster != null) sys.dispatch(MonsterEvent.REMOVE_MATERIAL, monster);
        else if (evolveGroup != null) sys.dispatch(MonsterEvent.REMOVE_EVOLVEGROUP, evolveGroup);
        else if (storedMonster != null) sys.dispatch(MonsterEvent.REMOVE_STORED_MONSTER, storedMonster);
        else if (isSkillmon) sys.dispatch(MonsterEvent.REMOVE_SKILLMON, index);
        else if (isSkillmon4) sys.dispatch(MonsterEvent.REMOVE_SKILLMON4, index);
        else if (expbottleCount > 0) sys.dispatch(MonsterEvent.REMOVE_ANGELMON, index);
        else if (isMushroom) sys.dispatch(MonsterEvent.REMOVE_MUSHROOM, index);
        else if (evolvemonStar > 0) sys.dispatch(MonsterEvent.REMOVE_EVOLVEMON, index);
        else if (isSoulmon) sys.dispatch(MonsterEvent.REMOVE_SOULMON, index);
    }

    void explain()
    {
        // Special materials have nothing to explain: they end in showGroup, which does nothing
        // without a plan.
        if (monster != null) sys.dispatch(MonsterEvent.CHECK_MATERIAL, monster);
        else if (storedMonster != null) sys.dispatch(MonsterEvent.CHECK_BRIEF, storedMonster);
        else showGroup();
    }

    void showGroup()
    {
        if (evolveGroup != null) sys.dispatch(MonsterEvent.CHECK_EVOLVEGROUP, evolveGroup);
    }
}
