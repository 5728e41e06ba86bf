/// <summary>A game that makes something. When its event is over, what was made can still be taken, and nothing else.</summary>
public abstract class WorkshopPanel : PanelBase
{
    [Part] protected Node costObj, gettedObj;

    public bool isExpired;

    /// <summary>Tells that the event is over, if it is.</summary>
    protected bool isOver()
    {
        if (isExpired) View.open(WINDOW_ID.ALERT, DBC.text.event_ended);
        return isExpired;
    }

    /// <summary>Shows the price of what comes next, if that costs anything.</summary>
    protected void showCost(Text label, int price)
    {
        costObj.active = price > 0;
        if (price > 0) FairPrice.show(label, price);
    }

    protected static void confirm(string question, Callback onYes) => View.confirm(question, Handler.make(onYes));

    public abstract void update();
    protected override void onOpen() => update();
}
