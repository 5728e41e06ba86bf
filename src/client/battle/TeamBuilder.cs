using runtime.monster;

namespace module.support;

/// <summary>
/// A team in slots, and what screens show about it. Whoever changes the team calls <see cref="update"/> afterwards: until
/// then the old values stand.
/// </summary>
public sealed partial class TeamBuilder
{
    /// <summary>Not a copy. Null is an empty slot.</summary>
    public Monster?[] members;
    /// <summary>With so many monsters the team is full, even if there are more slots.</summary>
    public readonly int length;
    public readonly MONPLACE place;
    readonly BATTLE_SCENE _scene;
    readonly int _capacity;

    /// <summary>Templates of the placed monsters, those that are there twice too.</summary>
    public readonly List<int> templateList = [];

    /// <param name="capacity">How many slots there are; 0 for one for each monster.</param>
    public TeamBuilder(BATTLE_SCENE scene, int count, MONPLACE place, int capacity = 0)
    {
        _scene = scene;
        length = count;
        this.place = place;
        _capacity = capacity == 0 ? count : capacity;
        members = new Monster?[_capacity];
        if (place != MONPLACE.NONE) register();
    }

    public Monster? this[int slotIndex] => members[slotIndex];

    public void addMember(Monster? monster, int slotIndex)
    {
        removeAt(slotIndex);
        members[slotIndex] = monster;
        if (monster != null) templateList.Add(monster.templateId);
    }

    public void addRange(IReadOnlyList<Monster?> monsters)
    {
        for (int i = 0; i < monsters.Count; i++) addMember(monsters[i], i);
    }

    public void removeMember(Monster? monster)
    {
        for (int i = 0; i < members.Length; i++)
            if (monster != null && members[i] == monster) removeAt(i);
    }

    public void removeAt(int slotIndex)
    {
        if (members[slotIndex] is { } monster) templateList.Remove(monster.templateId);
        members[slotIndex] = null;
    }

    public void clear()
    {
        leaderSlot = 0;
        // Lists may still show the old slots.
        members = new Monster?[_capacity];
        templateList.Clear();
        update();
    }

    public int getCount() => members.Count(static monster => monster != null);
    /// <summary>Without lent monsters.</summary>
    public int getMyCount() => members.Count(isMine);
    public List<int> getUsingIds() => [.. members.OfType<Monster>().Where(static monster => monster.id > 0).Select(static monster => monster.id)];
    /// <summary>By slot; 0 where none of the player's monsters stands.</summary>
    public int[] getFormation() => Array.ConvertAll(members, static monster => Math.Max(0, monster?.id ?? 0));
    public int[] getTrainFormation() => Array.ConvertAll(members, static monster => monster?.trainData?.unitId ?? 0);
    public Monster?[] getMonsters() => members;
    public Monster[] getTrimedMonsters() => [.. members.OfType<Monster>()];
    public Monster? getMonsterIn(int slot) => members.ElementAtOrDefault(slot);
    public int getMonsterSlot(Monster? monster) => Array.IndexOf(members, monster);
    public bool contains(Monster? monster) => monster != null && getMonsterSlot(monster) >= 0;
    public bool contains(int templateId) => templateList.Contains(templateId);
    public List<int> getTemplates() => templateList;

    /// <summary>Nobody below the last level is asked for all runes.</summary>
    public bool isFullyRuned() => Runtime.user.level < DBC.userMaxLevel || members.OfType<Monster>().All(static monster => monster.fullyRuned);

    static bool isMine(Monster? monster) => monster is { aidData: null };
}
