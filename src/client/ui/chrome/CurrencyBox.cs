using System.Globalization;

/// <summary>One kind of currency: how much there is, with its limit, and what it is good for while it is pressed.</summary>
[Templated]
public sealed class CurrencyBox : Component
{
    /// <summary>So many times the limit nobody cares for it any more.</summary>
    const int plenty = 10;

    [Part] Image currencyIcon;
    [Part] Text currencyLabel;
    [Part] Button? plusBtn;
    [Part] Node? plusRoom;
    [Part] Button bodyBtn;

    CURRENCY_TYPE _type;
    int _param, _curValue, _maxValue, _initValue;
    float _curValueF;
    /// <summary>It grows by itself.</summary>
    bool isAutoIncrease;
    bool isFloat;

    public CURRENCY_TYPE type => _type;
    /// <summary>The flash event or festival that the points belong to.</summary>
    public int param => _param;

    protected override void onAwake()
    {
        bodyBtn.onTooltip = explain;
        if (plusBtn != null) plusBtn.onClick = buy;
    }

    public void setType(CURRENCY_TYPE type, int param)
    {
        (_type, _param) = (type, param);
        _curValue = 0;
        _curValueF = 0;
        _maxValue = 0;
        isAutoIncrease = type is CURRENCY_TYPE.ENERGY or CURRENCY_TYPE.INVITATION;
        bool sold = type is CURRENCY_TYPE.MOSNTER or CURRENCY_TYPE.ENERGY or CURRENCY_TYPE.ENERGY_GUILDBOSS;
        if (plusBtn != null) plusBtn.node.active = sold;
        if (plusRoom != null) plusRoom.active = sold;
    }

    public void setIcon(Sprite? sprite) => currencyIcon.sprite = sprite;

    public void setValue(int value)
    {
        _curValue = value;
        _curValueF = value;
        isFloat = false;
        render();
    }

    public void setValue(float value)
    {
        _curValue = (int)value;
        _curValueF = value;
        isFloat = true;
        render();
    }

    public void setMaxValue(int value)
    {
        _maxValue = value;
        render();
    }

    /// <summary>What one gets in each period; shown if there is no limit.</summary>
    public void setInitValue(int value)
    {
        _initValue = value;
        render();
    }

    void render()
    {
        string amount = isFloat ? _curValueF.ToString(CultureInfo.InvariantCulture) : strutil.brief(_curValue);
        string colored(Color color) => strutil.warp(amount, color);
        var full = isAutoIncrease ? Config.color.fontFull : (Color)Config.color.white;
        currencyLabel.text = _maxValue >= 1
            ? _curValueF < 0 || _curValueF >= (float)plenty * _maxValue ? colored(full)
                : _curValueF >= _maxValue ? $"{colored(full)}/{strutil.brief(_maxValue)}" : $"{amount}/{strutil.brief(_maxValue)}"
            : _initValue >= 1 ? $"{amount}/{strutil.brief(_initValue)}"
            : colored(_curValueF < 0 ? Config.color.fontRed : Config.color.white);
    }

    void explain()
    {
        if (CurrencyTexts.explain(_type, _param) is not { } text) return;
        bodyBtn.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, text = text, second = CurrencyTexts.countdown(_type) };
    }

    void buy()
    {
        switch (_type)
        {
            case CURRENCY_TYPE.MOSNTER: sys.dispatch(MonsterEvent.BUY_BAG); break;
            case CURRENCY_TYPE.ENERGY: sys.dispatch(UserEvent.CHARGE_ENERGY); break;
            case CURRENCY_TYPE.ENERGY_GUILDBOSS: sys.dispatch(UserEvent.BUY_GBOSS_ENERGY); break;
        }
    }
}
