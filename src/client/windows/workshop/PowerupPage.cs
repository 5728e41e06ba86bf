/*
 * Runs the power-up page, where the target is a monster or a bottle. Clicks place materials in the
 * shared slots or take them back, and refreshInfo then works out the cost and shows one of four
 * views: bottle, no target, mushroom or level-up. Experience is counted with Feeding.worth
 * throughout, so the preview, the missing amount and the automatic fill agree. A mushroom excludes
 * other materials, and therefore the slots are cleared around it.
 */
using commdef;
using runtime.monster;

/// <summary>Monsters grow by what others leave them. A Soul Cap gives a new build instead, and a bottle keeps experience for later.</summary>
public sealed partial class PowerupPage : MaterialPage
{
    [Part] Button skillmonBtn, skillmon4Btn, angelmonBtn, soulmonBtn, mushroomBtn;

    /// <summary>The level that the materials would bring.</summary>
    public int upgradeFinalLevel { get; private set; }

    protected override void bind()
    {
        skillmonBtn.onClick = onAddSkillmon;
        skillmon4Btn.onClick = onAddSkillmon4;
        angelmonBtn.onClick = onClickAngelmon;
        soulmonBtn.onClick = onAddSoulmon;
        mushroomBtn.onClick = onClickMushroom;
        skillmonBtn.onKeep = onShowSkillmon;
        skillmon4Btn.onKeep = onShowSkillmon4;
        angelmonBtn.onKeep = onShowAngelmon;
        soulmonBtn.onKeep = onShowSoulmon;
        mushroomBtn.onKeep = onShowMushroom;
    }

    public override void checkMaterials()
    {
        // The bottle button needs the bottle data to exist, even with no full one; the others,
        // apart from the first, need at least one in stock.
        angelmonBtn.node.active = user.expBottle != null;
        mushroomBtn.node.active = user.mushroomCount > 0;
        skillmon4Btn.node.active = user.devilmonLesser > 0;
        soulmonBtn.node.active = user.soulmon > 0;
    }

    public override void refreshCurrency()
    {
        // The labels show what is left after the placed ones: 5 held and 2 placed gives 3.
        skillmonBtn.label = $"{user.devilmon - materials.addedSkillmonCount}";
        skillmon4Btn.label = $"{user.devilmonLesser - materials.addedSkillmon4Count}";
        angelmonBtn.label = $"{user.expBottleCount - materials.addedAngelmonCount}";
        soulmonBtn.label = $"{user.soulmon - materials.addedSoulmonCount}";
        mushroomBtn.label = $"{user.mushroomCount - (materials.addedMushroom ? 1 : 0)}";
    }

    // Special things.

    void onAddSkillmon()
    {
        if (hasMonster() && isLeft(materials.addedSkillmonCount, user.devilmon, texts.devilmon)) materials.place(static slot => slot.setSkillmon(true));
    }

    void onAddSkillmon4()
    {
        if (!hasMonster()) return;
        // Refused by the star of birth, so a monster that was raised to that star later may still
        // use it.
        if (target!.template.defaultStar >= MonsterHelper.bestBornStar) View.prompt(texts.nat5_monster_not_fit);
        else if (isLeft(materials.addedSkillmon4Count, user.devilmonLesser, texts.devilmon_lesser)) materials.place(static slot => slot.setSkillmon4(true));
    }

    void onAddSoulmon()
    {
        if (!hasMonster()) return;
        // Soul levels that the placed materials would add count already, so the limit cannot be
        // passed in the preview step by step.
        if (target!.soulLevel + materials.getAddedSoulLevel() >= DBC.monsterConstants.soulLevelMax) View.prompt(texts.strengthen_material_no_up);
        else if (isLeft(materials.addedSoulmonCount, user.soulmon, texts.soulmon)) materials.place(static slot => slot.setSoulmon(true));
    }

    void onClickAngelmon()
    {
        // One button with three uses: it takes the bottle off as target, makes it the target if
        // there is none, or feeds a full bottle to the chosen monster.
        if (workshop.curBottle) workshop.cancelTarget();
        else if (target == null) workshop.setBottleTarget();
        else if (missingExp <= 0) View.prompt(texts.strengthen_material_no_up);
        else if (isLeft(materials.addedAngelmonCount, user.expBottleCount, texts.expbottle)) materials.addAngelmon();
    }

    void onClickMushroom()
    {
        if (!hasMonster()) return;
        // A second click takes the mushroom away again.
        if (materials.addedMushroom) workshop.clearMaterials();
        else if (isLeft(0, user.mushroomCount, texts.mushroom))
        {
            // The mushroom lies alone, so the other materials go before it is placed.
            workshop.clearMaterials();
            materials.place(static slot => slot.setMushroom(true));
        }
    }

    void onShowSkillmon() => workshop.explain(USER_ITEM_TYPE.DEVILMON, user.devilmon);
    void onShowSkillmon4() => workshop.explain(USER_ITEM_TYPE.DEVILMON_4, user.devilmonLesser);
    void onShowAngelmon() => workshop.explain(USER_ITEM_TYPE.EXP_BOTTLE, user.expBottleCount);
    void onShowSoulmon() => workshop.explain(USER_ITEM_TYPE.SOULMON, user.soulmon);
    void onShowMushroom() => workshop.explain(USER_ITEM_TYPE.MUSHROOM, user.mushroomCount);

    // Who may come.

    public override bool keeps(Monster monster) => true;
    /// <summary>
    /// Without a target everybody may be chosen. The target stays open so that a click can take it
    /// off.
    /// </summary>
    public override bool isLocked(Monster monster) => workshop.hasTarget() && monster != target && MonsterDuties.checkCanConsume(monster) != null;

    public override void onSelect(Monster monster)
    {
        // This comes before the check, so that a placed monster is taken back and not added twice.
        if (monster == target) workshop.cancelTarget();
        else if (monster.getPowerupData().isMaterial) materials.cancelMonster(monster);
        else if (!workshop.hasTarget()) workshop.setTarget(monster);
        else accept(monster, MonsterDuties.checkCanConsume(monster), materials.addMaterial);
    }

    // What would happen.

    /// <summary>What the monster could still use, with the materials that lie there. A bottle takes everything.</summary>
    int missingExp => target == null ? int.MaxValue : Feeding.upTo(target.maxLevel) - Feeding.upTo(target.level) - target.exp - calcMaterialExp();

    /// <summary>
    /// Counts whatever lies in the slots, so missingExp shrinks with each material placed and can
    /// fall below 0.
    /// </summary>
    int calcMaterialExp() => materials.used.Sum(Feeding.worth);

    /// <summary>
    /// A slot with bottles is paid by the bottle, any other slot once: two monsters and a slot of 3
    /// bottles cost 5 times the unit price.
    /// </summary>
    void updatePowerupCost() => workshop.setCost(materials.used.Sum(static slot => Math.Max(1, slot.expbottleCount)) * DBC.monsterConstants.monsterPowerupCost);

    public override void refreshInfo()
    {
        // Reset first, because only the level-up view sets it; in the other views it stays 0.
        upgradeFinalLevel = 0;
        // A mushroom gets a single slot, which leaves no place for anything beside it.
        materials.show(materials.addedMushroom ? 1 : 5, 0);
        updatePowerupCost();
        workshop.fillBtn.disabled = !workshop.hasTarget() || materials.addedMushroom;
        if (workshop.curBottle) refreshBottleInfo();
        else if (target == null) workshop.showNothing(texts.strengthen_no_target);
        else if (materials.addedMushroom) refreshMushroomInfo(target);
        else refreshLevelupInfo(target);
    }

    void refreshLevelupInfo(Monster monster)
    {
        // Starts from the experience gained within the present level. At level 10 with 50,
        // materials worth 400 and needs of 200 and 300, 450 pays for level 11 and leaves 250 of
        // 300, so the bar shows 83 percent.
        float left = calcMaterialExp() + monster.exp, share = 0;
        int level = monster.level;
        while (level < monster.maxLevel)
        {
            int need = DBC.monsterExps[level].expToNext;
            if (left < need)
            {
                share = left / need;
                break;
            }
            left -= need;
            level++;
        }
        upgradeFinalLevel = level;
        // At the highest level the loop ends without setting share, so the bar is filled here and
        // any surplus is not shown.
        bool isFull = level >= monster.maxLevel;
        // The bar belongs to the new level.
        workshop.showBar(isFull ? 1 : share, isFull ? texts.max : strutil.percentize((int)(share * 100), true, false), level - monster.level);
        var rows = MonsterHelper.getUpgradeAttrs(monster, monster.star, level, monster.soulLevel + materials.getAddedSoulLevel());
        // Nothing points to what stays as it is.
        foreach (var row in rows)
            if (row.upgradeValue == row.value) row.upgradeValue = 0;
        workshop.showAttributes(rows);
    }

    void refreshMushroomInfo(Monster monster)
    {
        workshop.showWords(texts.monster_mushroom_tip);
        var build = monster.physique;
        workshop.showAttributes([random(RUNE_ATTR.RA_HP_RATE100, build.hp), random(RUNE_ATTR.RA_ATTACK_RATE100, build.attack),
            random(RUNE_ATTR.RA_DEFENSE_RATE100, build.defense)]);
    }

    /// <summary>
    /// The value is the present one; the flag marks the row as one whose outcome is left to chance.
    /// </summary>
    static DisplayAttr random(RUNE_ATTR attr, int value) => new(DISPLAY_TYPE.ATTR) { attr = attr, value = value, randomValue = true };

    /// <summary>Takes bottles and then Glowmotes, the smallest first, until the monster is as far as it can get.</summary>
    public override void onFill()
    {
        if (!workshop.hasTarget()) View.prompt(texts.strengthen_no_target);
        else if (materials.addedMushroom) View.prompt(texts.strengthen_material_max);
        else if (canPay()) fill();
    }

    void fill()
    {
        // A bottle as target gives int.MaxValue, so that only room and stock end the filling.
        int need = missingExp;
        if (target != null)
            for (; need > 0 && materials.addedAngelmonCount < user.expBottleCount && materials.getEmptyMaterialCount(true) > 0; need -= DBC.constants.expBottleCapacity) materials.addAngelmon();
        foreach (var monster in materials.getMotes())
        {
            // Tested before each one, so the last Glowmote may exceed the need but none follows
            // it.
            if (need <= 0 || !materials.hasRoom) break;
            materials.addMaterial(monster);
            need -= Feeding.worth(monster);
        }
        // With nothing placed, missingExp still tells why: above 0 the helpers are lacking,
        // otherwise the monster has no use for more.
        if (!materials.any) View.prompt(missingExp > 0 ? texts.strengthen_no_motes : texts.strengthen_material_no_up);
    }
}
