using dbc;

namespace runtime.siege;

/// <summary>A stronghold on the map. Each of its slots is held by one defence.</summary>
public sealed partial class Keep
{
    public int campId, keepId;
    /// <summary>Null for a keep that the tables don't know.</summary>
    public KeepTemplate? template;
    public List<Slot> slots = [];
    /// <summary>Cut off from the other keeps of its camp.</summary>
    public bool isAlone;
    /// <summary>Until it is rebuilt after a capture.</summary>
    public Countdown prepareTime;
    /// <summary>The player's guild has marked it.</summary>
    public bool marked;
    /// <summary>Slots that the leading attackers have not taken, and all slots.</summary>
    public int curHp, maxHp;
    /// <summary>At least half of its defences have been beaten.</summary>
    public bool isDamaged => prepareTime.expired && maxHp > 0 && curHp * 2 <= maxHp;
    /// <summary>Until its defences may be asked for again.</summary>
    public Countdown? queryDelay;

    public Keep(pb_siege.Keep message) => update(message);

    public void update(pb_siege.Keep message)
    {
        campId = message.CampId;
        keepId = message.KeepId;
        isAlone = message.IsAlone;
        prepareTime = Runtime.time.until(message.PrepareEndTime);
        template = DBC.siegeKeeps.GetValueOrDefault(keepId);
        // A slot that stays keeps what is known of its defence.
        slots = [.. message.SlotList.Select(slot =>
        {
            if (getSlot(slot.UserId, slot.FormationId) is not { } held) return new Slot(slot) { keepId = keepId };
            held.update(slot);
            return held;
        })];
        calcHp();
        setDirty();
    }

    public bool needQuery() => queryDelay is null or { expired: true };
    public void cooldownQuery() => queryDelay = new(60);

    public Slot? getSlot(long userId, int formationId) => slots.Find(slot => slot.userId == userId && slot.formationId == formationId);
    public bool containsAttacker(int campId) => slots.Exists(slot => slot.getAttacker(campId) != null);
    /// <summary>The camp has taken every slot.</summary>
    public bool canCaptrue(int campId) => slots.TrueForAll(slot => slot.getAttacker(campId) != null);

    /// <summary>At most two other camps attack, so that all entries belong to the first one's camp or to the other.</summary>
    public void calcHp()
    {
        List<int> camps = [.. slots.SelectMany(static slot => slot.attackers).Select(static attacker => attacker.campId)];
        int same = camps.Count(camp => camp == camps[0]);
        maxHp = slots.Count;
        curHp = maxHp - Math.Max(same, camps.Count - same);
    }
}

/// <summary>A defence in a keep, and who of the other camps has beaten it.</summary>
public sealed class Slot
{
    /// <summary>The owner of the defence, and its id.</summary>
    public long userId;
    public int formationId;
    public int keepId;
    public SlotAttacker[] attackers;
    /// <summary>The monsters of an enemy's defence; null until they have been asked for.</summary>
    public SiegeFormation? formation;

    public Slot(pb_siege.KeepSlot message) => update(message);

    public void update(pb_siege.KeepSlot message)
    {
        (userId, formationId) = (message.UserId, message.FormationId);
        attackers = [.. message.TakerList.Select(static taker => new SlotAttacker(taker))];
    }

    public SlotAttacker? getAttacker(int campId) => Array.Find(attackers, attacker => attacker.campId == campId);
}

public sealed class SlotAttacker(pb_siege.SlotTaker message)
{
    public int campId = message.CampId;
    public long userId = message.UserId;
}
