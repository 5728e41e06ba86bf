using runtime.loopevent;

/// <summary>
/// A wheel that stands still while a light runs over its fields, slower with each round. Where it will stop is known from the start; only
/// the way there differs a little each time.
/// </summary>
public sealed class Panel_LE_Prizewheel : ChancePanel
{
    [Part] Button spinBtn;
    [Part] Node[] slotContainers;
    [Part] Text costLabel;

    /// <summary>How many fields, and how many seconds for each. All together they are whole rounds.</summary>
    public Vector2[] baseStepTimes = [new(16, 0.05f), new(8, 0.08f), new(4, 0.14f), new(3, 0.24f), new(1, 0.42f)];

    WheelSlot[] slots = [];
    PrizewheelInfo? _info;
    Vector2[] stepTimes = [];
    bool _running;
    int _curIndex, _stepIndex, _stepInnerCount;
    float _timePassed;

    int slotCount => slotContainers.Length;
    public new bool running => _running;

    protected override void onAwake()
    {
        PrefabUtil.register<WheelSlot>(PREFAB_TYPE.RENDERER, "wheel_slot");
        spinBtn.onClick = spin;
    }

    static void spin() => sys.dispatch(LoopeventEvent.PW_DRAW);

    protected override void onOpen()
    {
        _info = Runtime.loopevent.prizewheel;
        if (slots.Length == 0) slots = [.. slotContainers.Select(createSlot)];
        selectSlot();
        refreshSlots();
    }

    /// <summary>The light goes out with the window, wherever it is.</summary>
    protected override void onClose()
    {
        _running = false;
        base.onClose();
    }

    static WheelSlot createSlot(Node container, int index)
    {
        var slot = PrefabUtil.inst<WheelSlot>()!;
        slot.node.name = $"slot_{index}";
        slot.node.setParent(container);
        slot.node.localPosition = default;
        slot.node.localScale = Vector3.One;
        return slot;
    }

    protected override void refreshResult() => refreshSlots();

    void refreshSlots()
    {
        FairPrice.show(costLabel, DBC.loopeventConstants.PWCost);
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].data = _info?.slots.GetValueOrDefault(i + 1);
            slots[i].refresh();
        }
    }

    /// <param name="slot">From 1 on.</param>
    public void goToSlot(int slot) => reveal(() => run(slot - 1));

    void run(int finalIndex)
    {
        slots[_curIndex].setHighlight(false);
        stepTimes = [.. baseStepTimes];
        int distance = (finalIndex - _curIndex + slotCount) % slotCount, more = Random.Shared.NextDouble() > 0.5 ? 1 : 0;
        stepTimes[^1].X = baseStepTimes[^1].X - more;
        stepTimes[0].X = baseStepTimes[0].X + distance + more;
        _stepIndex = 0;
        _stepInnerCount = 0;
        _timePassed = 0;
        _running = true;
    }

    protected override void onStep()
    {
        if (!_running) return;
        _timePassed += (float)Time.step;
        // A last step may have given its only field to the first.
        while (_stepIndex < stepTimes.Length && stepTimes[_stepIndex].X < 1) _stepIndex++;
        if (_stepIndex < stepTimes.Length)
        {
            var (count, seconds) = (stepTimes[_stepIndex].X, stepTimes[_stepIndex].Y);
            if (_timePassed <= seconds) return;
            (_curIndex, _timePassed) = ((_curIndex + 1) % slotCount, 0);
            if (++_stepInnerCount >= count) (_stepIndex, _stepInnerCount) = (_stepIndex + 1, 0);
            selectSlot();
            AudioManager.playUISound("event:/ui/click");
        }
        if (_stepIndex < stepTimes.Length) return;
        _running = false;
        highlightSlot();
    }

    void selectSlot()
    {
        for (int i = 0; i < slots.Length; i++) slots[i].selected = i == _curIndex;
    }

    void highlightSlot()
    {
        for (int i = 0; i < slots.Length; i++) slots[i].setHighlight(i == _curIndex);
        AudioManager.playUISound("event:/ui/success");
        settle(0.5);
    }
}
