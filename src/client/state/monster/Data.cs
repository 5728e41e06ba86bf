using pb_common;

namespace runtime.monster;

/// <summary>The player's monsters.</summary>
public sealed class Data
{
    /// <summary>The template, and its stance, that the scene behind the monster menu shows; 0 for none.</summary>
    public int sceneShowId, sceneShowStance;
    public int bagBuyCount;
    /// <summary>How many messages with monsters follow the first one.</summary>
    public int initBatchCount;
    /// <summary>Every template that the player has ever had.</summary>
    public readonly HashSet<int> collection = [];
    public MonsterContainer bag;
    /// <summary>The one that stands for the player.</summary>
    public Monster? rep;
    /// <summary>Those of the player whose details were asked for last.</summary>
    public List<Monster> playerDetails = [];
    public PendingPhysique? pendingPhysique;
    public Dictionary<int, MonsterSort> sortMap = [];
    /// <summary>Monsters in the bank by template.</summary>
    public readonly OrderedDictionary<int, StoredMonsterGroup> storage = [];

    bool listDirty = true;
    readonly List<Monster> mainList = [], reserveList = [], rtaList = [], mainWithoutRtaList = [], reserveWithoutRtaList = [];

    public Monster? get(int monsterId) => bag.get(monsterId);
    public List<Monster> getByTemplate(int templateId) => bag.getByTemplate(templateId);

    /// <summary>After a tech has changed.</summary>
    public void dirtyAll()
    {
        foreach (var monster in bag) monster.extraDirty = true;
    }

    /// <summary>After any change of the bag, the order or the favourites.</summary>
    public void setListDirty() => listDirty = true;

    /// <summary>These lists are the same objects each time: don't change them, and don't keep their contents.</summary>
    public List<Monster> getMainList() => updated(mainList);
    public List<Monster> getReserveList() => updated(reserveList);
    /// <summary>Favourites for the real-time arena.</summary>
    public List<Monster> getRTAList() => updated(rtaList);
    public List<Monster> getMainListWithoutRta() => updated(mainWithoutRtaList);
    public List<Monster> getReserveListWithoutRta() => updated(reserveWithoutRtaList);

    List<Monster> updated(List<Monster> list)
    {
        if (listDirty) createLists();
        return list;
    }

    public void createLists()
    {
        mainList.Clear();
        reserveList.Clear();
        foreach (var monster in bag) (monster.isReserve ? reserveList : mainList).Add(monster);
        MonsterContainer.sort(mainList);
        MonsterContainer.sort(reserveList);
        fillRtaList();
        if (!isRtaArranged) MonsterContainer.sort(rtaList);
        HashSet<int> favourites = [.. favouriteIds];
        fill(mainWithoutRtaList, mainList.Where(monster => !favourites.Contains(monster.id)));
        fill(reserveWithoutRtaList, reserveList.Where(monster => !favourites.Contains(monster.id)));
        listDirty = false;
    }

    /// <summary>Puts the favourites into the order that the player has chosen, if lists are by arrival.</summary>
    public void arrangeRtaList()
    {
        if (isRtaArranged) fillRtaList();
    }

    static List<int> favouriteIds => Setting.rta?.favs ?? [];
    static bool isRtaArranged => Setting.gameplay.bagSort == MONSTER_SORT.OBTAIN;

    void fillRtaList() => fill(rtaList, favouriteIds.Select(get).OfType<Monster>());

    static void fill(List<Monster> list, IEnumerable<Monster> monsters)
    {
        list.Clear();
        list.AddRange(monsters);
    }

    public void initSortMap() => sortMap = [];

    /// <summary>Before a monster comes into the bag.</summary>
    public void registerSort(Monster monster)
    {
        if (!sortMap.TryGetValue(monster.templateId, out var sort)) sortMap[monster.templateId] = sort = new() { index = monster.id };
        sort.index = Math.Min(sort.index, monster.id);
        monster.sort = sort;
    }

    /// <summary>Whether the player has more than one, the bank included.</summary>
    /// <param name="without">So many of them are as good as gone.</param>
    public bool isDuplicated(int templateId, int without = 0) =>
        bag.Count(monster => monster.templateId == templateId) + (storage.GetValueOrDefault(templateId)?.list.Count ?? 0) - without > 1;

    /// <summary>Enough kinds for the real-time arena.</summary>
    public bool isRTAEnough() =>
        bag.Count > 0 && bag.Select(static monster => monster.templateId).Distinct().Take(DBC.rtaConstants.monsterLeastInBag)
            .Count() >= DBC.rtaConstants.monsterLeastInBag;

    public Monster? getBest(int templateId, List<int>? excludeIds)
    {
        var monsters = getByTemplate(templateId);
        monsters.RemoveAll(monster => excludeIds?.Contains(monster.id) == true);
        monsters.Sort(Monster.gradeSort);
        return monsters.FirstOrDefault();
    }

    /// <summary>How many monsters alike there are in the bank now.</summary>
    public void updateStorage(StorageKey key, int count)
    {
        var group = storage.GetValueOrDefault(key.TemplateId) ?? new(key.TemplateId);
        group.updateCount(key, count);
        if (group.list.Count > 0) storage[key.TemplateId] = group;
        else storage.Remove(key.TemplateId);
    }

    public StoredMonster? getStored(int storedId) =>
        storage.Values.Select(group => group.list.Find(stored => stored.storedId == storedId)).FirstOrDefault(static stored => stored != null);

    /// <summary>How requests name a monster in the bank.</summary>
    public StorageKey? getStorageKey(int storedId) => getStored(storedId)?.toKey();
}
