/*
 * Works out what the materials give, what they cost and how far the monster would grow. The
 * refresh methods each begin with showGroups, which sets up the places, labels and cost for their
 * view, and then write their own values over it. onUpgradeFill uses the same sums to stop once the
 * highest level is reached.
 */
using commdef;
using runtime.monster;

/// <summary>What the materials would do, what they cost, and the growth itself.</summary>
public sealed partial class WindowModify
{
    /// <summary>The level that the materials would bring.</summary>
    int upgradeFinalLevel;
    int curCostGold;

    static int levelTotalExp(int level)
    {
        int total = 0;
        // Adds the steps below the level, so level 1 gives 0 and level 3 the steps of 1 and 2.
        for (int at = 1; at < level; at++) total += DBC.monsterExps[at].expToNext;
        return total;
    }

    /// <summary>
    /// Only a percentage of what was fed to the monster comes back, but its bornExp counts in full.
    /// At 50 percent, 1000 gathered and 200 born give 700.
    /// </summary>
    static int feedExp(Monster monster) => (int)(DBC.monsterConstants.monsterPowerupMaterialExpPct * (levelTotalExp(monster.level) + monster.exp) / 100f + monster.bornExp);

    /// <summary>
    /// Places with special materials or nothing hold no bottles, so they fall through to the last
    /// case and add 0.
    /// </summary>
    int calcMaterialExp() => materialSlots.Sum(static slot =>
        slot.monster != null ? feedExp(slot.monster)
        : slot.storedMonster != null ? DBC.monsterStars[slot.storedMonster.template.defaultStar].bornExp
        : slot.expbottleCount * DBC.constants.expBottleCapacity);

    /// <summary>
    /// A copy of the same monster brings its own soul level and one more, so one at 2 adds 3; a
    /// stored copy or a soulmon adds 1.
    /// </summary>
    int getAddedSoulLevel() => curMonster == null ? 0 : materialSlots.Sum(slot =>
        slot.monster?.templateId == curMonster.templateId ? slot.monster.soulLevel + 1 : slot.storedMonster?.templateId == curMonster.templateId || slot.isSoulmon ? 1 : 0);

    void updatePowerupCost()
    {
        // Each filled place costs one share, but bottles are paid one by one: a monster and 3
        // bottles make 4 shares.
        curCostGold = isEvolving ? evolveCost : materialSlots.Sum(static slot => slot.isEmpty() ? 0 : Math.Max(1, slot.expbottleCount)) * DBC.monsterConstants.monsterPowerupCost;
        costLabel.text = write(curCostGold);
        costLabel.color = curCostGold > user.gold ? Config.color.red : Config.color.white;
    }

    void setExpBar(float share)
    {
        // A new target sets the bar outright, and only once, as the flag is cleared below; later
        // changes go through update.
        if (targetChanged) expBar.set(share);
        else expBar.update(share);
        targetChanged = false;
    }

    void showGroups(bool any, bool bar, string description)
    {
        (infoGroup.active, expBarObj.active, descObj.active) = (any, bar, description != "");
        (descLabel.text, powerupCountLabel.text) = (description, "");
        (tipLabel.node.active, tipLabel.text) = (!any, texts.strengthen_no_target);
        foreach (var slot in materialSlots)
        {
            // Without a monster the comparison with null is false, so no place is open while
            // evolving. Otherwise a mushroom leaves only its own place.
            slot.node.active = isEvolving ? slot.index < curMonster?.star : slot.isMushroom || !addedMushroom;
            slot.setStar(isEvolving ? curMonster?.star ?? 0 : 0);
        }
        updatePowerupCost();
    }

    void showAttributes(object?[] rows)
    {
        attrList.datas = rows;
        attrList.refresh();
    }

    void refreshLevelupInfo()
    {
        showGroups(curMonster != null, true, "");
        fillBtn.disabled = curMonster == null;
        if (curMonster is not { } monster) return;
        // Kept as a float so that the share below is not cut to 0 by whole-number division.
        float left = calcMaterialExp() + monster.exp, share = 0;
        int level = monster.level;
        // If levels 10 and 11 need 100 and 120, a monster at 10 with 150 in all reaches 11, and
        // the 50 left over make a share of about 0.42, shown as 41%.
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
        bool isFull = level >= monster.maxLevel;
        // The bar belongs to the new level.
        setExpBar(isFull ? 1 : share);
        expLabel.text = isFull ? texts.max : strutil.percentize((int)(share * 100), true, false);
        if (level > monster.level) powerupCountLabel.text = $"+{level - monster.level}";
        var rows = MonsterHelper.getUpgradeAttrs(monster, monster.star, level, monster.soulLevel + getAddedSoulLevel());
        // Nothing points to what stays as it is.
        foreach (var row in rows)
            if (row.upgradeValue == row.value) row.upgradeValue = 0;
        showAttributes(rows);
    }

    void refreshMushroomInfo()
    {
        showGroups(true, false, texts.monster_mushroom_tip);
        fillBtn.disabled = true;
        var build = curMonster!.physique;
        showAttributes([random(RUNE_ATTR.RA_HP_RATE100, build.hp), random(RUNE_ATTR.RA_ATTACK_RATE100, build.attack), random(RUNE_ATTR.RA_DEFENSE_RATE100, build.defense)]);
    }

    static DisplayAttr random(RUNE_ATTR attr, int value) => new(DISPLAY_TYPE.ATTR) { attr = attr, value = value, randomValue = true };

    /// <summary>Glowmotes that nobody needs, the smallest first.</summary>
    IEnumerable<Monster> motes() => Runtime.monster.bag.Where(monster => monster != curMonster && !monster.getPowerupData().isMaterial && !monster.hasRune
        && monster.template.familyId == DBC.monsterConstants.rainbowmonFamily && checkCanConsume(monster) == null).OrderBy(feedExp).ThenBy(static monster => monster.id);

    /// <summary>Takes bottles and then Glowmotes, the smallest first, until the monster is as far as it can get.</summary>
    void onUpgradeFill()
    {
        if (!hasTarget())
        {
            View.prompt(texts.strengthen_no_target);
            return;
        }
        var candidates = motes().ToList();
        // What is still missing to the highest level, less what already lies in the places.
        // Bottles as target have no limit, so motes go in until the places are full.
        int need = curMonster == null ? int.MaxValue : levelTotalExp(curMonster.maxLevel) - levelTotalExp(curMonster.level) - curMonster.exp - calcMaterialExp();
        // A free place is only needed for the first bottle. With 2500 missing and a capacity of
        // 1000, three go in, as the last may overshoot.
        if (curMonster != null)
            for (; need > 0 && addedAngelmonCount < user.expBottleCount && (emptySlot != null || addedAngelmonCount > 0); need -= DBC.constants.expBottleCapacity) addAngelmon();
        foreach (var monster in candidates)
        {
            if (need <= 0 || emptySlot == null) break;
            addMaterial(monster);
            need -= feedExp(monster);
        }
        if (materialSlots.All(static slot => slot.isEmpty())) View.prompt(texts.strengthen_no_material);
    }
}
