/*
 * Applies what the server changes in monsters, bag size and storage to Runtime.monster, and tells
 * the rest of the client through sys.dispatch. listenToChanges binds the handlers and runs once
 * from start. A handler writes the state that a notification is about before it dispatches it, so
 * listeners read the new values. The static helpers remove, tellBagChanged and onMonsterChanged
 * also serve the answers to storage moves and forgotten talents.
 */
using commdef;
using pb_monster;
using Monster = runtime.monster.Monster;

namespace module.service;

/// <summary>What the server changes, asked or not.</summary>
public sealed partial class MonsterService
{
    void listenToChanges()
    {
        recv<S_UPDATE>(updateHandler);
        recv<S_MONSTER_ADD>(addHandler);
        recv<S_MONSTER_REMOVE>(removeHandler);
        recv<S_MONSTER_UPDATE>(monsterUpdateHandler);
        recv<S_MONSTER_COLLECT>(collectHandler);
        recv<S_STORAGE_UPDATE>(storageUpdateHandler);
    }

    void updateHandler(S_UPDATE message)
    {
        if (!message.HasBagBuyCount) return;
        // The count must be stored before the next line, because the capacity property computes
        // from it: after 3 purchases it gives bagInitSize plus 3 times bagBuySlots.
        Runtime.monster.bagBuyCount = Received.count(message.BagBuyCount);
        Runtime.monster.bag.capacity = capacity;
        sys.dispatch(MonsterNotification.BAG_EXTEND);
    }

    void addHandler(S_MONSTER_ADD message)
    {
        Runtime.monster.setListDirty();
        // receive has already put the monster into the bag with its gear when the loop runs, so a
        // listener to ADD can find it there.
        foreach (var monster in receive([message.Monster]))
        {
            monster.isNew = true;
            Runtime.monster.collection.Add(monster.templateId);
            sys.dispatch(MonsterNotification.ADD, monster);
        }
        tellBagChanged();
    }

    void removeHandler(S_MONSTER_REMOVE message) => remove(message.MonsterIdList);

    static void remove(IReadOnlyList<int> ids)
    {
        Runtime.monster.setListDirty();
        // What they wore comes back to the bags when the server says so.
        foreach (int id in ids) Runtime.monster.bag.remove(id);
        // A second loop, so that all the ids are out of the bag before the first REMOVE goes out
        // and no listener sees a half-finished removal.
        foreach (int id in ids) sys.dispatch(MonsterNotification.REMOVE, id);
        tellBagChanged();
    }

    static void tellBagChanged()
    {
        sys.dispatch(MonsterNotification.REFRESH);
        onMonsterChanged();
    }

    /// <summary>Missions count monsters, and the runes that they wear.</summary>
    static void onMonsterChanged()
    {
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.MONSTER);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.RUNE);
    }

    void monsterUpdateHandler(S_MONSTER_UPDATE message)
    {
        // A change for a monster that the client doesn't hold is dropped. Below, a field is
        // written only if the message carries it, and the others keep their values.
        if (Runtime.monster.get(message.MonsterId) is not { } monster) return;
        updateStat(monster, message);
        if (message.HasMark) monster.mark = message.Mark;
        if (message.HasSpell) monster.updateSkill(message.Spell.SpellList);
        if (message.HasRune) updateRuneDict(monster, message.Rune.RuneList);
        if (message.HasRelic) updateRelicDict(monster, message.Relic.RelicList);
        if (message.HasTalentStar)
        {
            monster.talentStar = message.TalentStar;
            monster.refreshTalent();
        }
        if (message.HasTalentForgetTimes) monster.talentForgetTimes = message.TalentForgetTimes;
        // The list has no Has flag: an empty one changes nothing. It is applied after
        // refreshTalent, so the levels are set on talents that already follow the new star.
        foreach (var talent in message.TalentLevelList) monster.setTalentLevel(talent.Key, talent.Value);
        // Comes after gear, skills and talents are in place and before UPDATE, so that listeners
        // don't read stats worked out from the old ones.
        monster.stat.setDirty();
        sys.dispatch(MonsterNotification.UPDATE, monster);
        onMonsterChanged();
        GuideManager.refresh();
    }

    static void updateStat(Monster monster, S_MONSTER_UPDATE message)
    {
        // Star and level are checked as a pair, and a missing half is taken from the monster. At 4
        // stars and level 20, a message with only level 21 asks for (4, 21); one with star 5 and
        // level 1 asks for (5, 1).
        if (message.HasStar || message.HasLevel) grow(monster, message.HasStar ? message.Star : monster.star, message.HasLevel ? message.Level : monster.level);
        if (message.HasStar)
        {
            monster.checkAwakenSkill();
            sys.dispatch(PaymentNotification.RECHECK_CONDITION_PACK, PROGRESS_PACK_CONDITION.PPC_OWN_6STAR_MONSTER);
        }
        if (message.HasSoulLevel) monster.stat.soulLevel = message.SoulLevel;
        if (message.HasExp) monster.stat.exp = message.Exp;
        if (message.HasPhysique) monster.stat.physique = new(message.Physique);
    }

    /// <summary>
    /// Takes star and level together or not at all. A star missing from the table yields null,
    /// which is also != true, so it is refused just like a level missing from a known star.
    /// </summary>
    static void grow(Monster monster, int star, int level)
    {
        if (DBC.monsterLevelStats.GetValueOrDefault(star)?.ContainsKey(level) != true)
        {
            Log.printWarning($"Monster {monster.id} can't have {star} stars and level {level}; it stays as it is");
            return;
        }
        (monster.stat.star, monster.stat.level) = (star, level);
        Runtime.monster.setListDirty();
    }

    void collectHandler(S_MONSTER_COLLECT message)
    {
        // The id is used as that of a template, as in addHandler, not of a single monster in the
        // bag.
        Runtime.monster.collection.Add(message.MonsterId);
        sys.dispatch(PaymentNotification.RECHECK_CONDITION_PACK, PROGRESS_PACK_CONDITION.PPC_FIRST_TIME_SUMMON_NAT5);
    }

    /// <summary>
    /// Wraps the one key and count into a list, so that a single change takes the same path as the
    /// batches at the login.
    /// </summary>
    void storageUpdateHandler(S_STORAGE_UPDATE message) =>
        updateStorage([StorageMonster.CreateBuilder().SetKey(message.Key).SetCount(message.Count).Build()]);
}
